using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Chest;
using Xunit;

namespace Velmora.Tests.Desktop;

public class ChestTests
{
    private const int CHEST_OF_CRYSTALS = 34;

    [Fact]
    public void whatTheChestsOfAWonLevelHeldIsShownInTheRoomAndGivenOnce() => RoomGame.play(null, async game =>
    {
        var given = new List<int>();
        BoosterGame.service<IRewardManager>().onRewardApplied += (id, source, _) => given.AddRange(source == RewardTypes.CHEST ? [id] : []);
        await RoomGame.enterLevel(game);
        RoomGame.level.levelHistory.chestRewards.AddRange([CHEST_OF_CRYSTALS, CHEST_OF_CRYSTALS]);
        await RoomGame.win(game);

        for (var opened = 0; opened < 2; opened++)
        {
            await game.shown("ShowRewardsPopup", 90);
            Assert.Equal(opened, given.Count);
            await game.seconds(12);
            await game.tap("ShowRewardsPopup/Everywhere");
            await game.until(() => given.Count > opened, "the reward");
        }

        await game.seconds(2);
        Assert.Equal([CHEST_OF_CRYSTALS, CHEST_OF_CRYSTALS], given);
        Assert.False(new KeyChestRewardCollectionFlowCondition().isActive());
    });
}
