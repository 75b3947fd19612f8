using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Rooms.Scene.Ui.Flows;
using Velmora.Game.Rooms.Screens.Rating;
using Velmora.Game.Rooms.Screens.Selection;
using Xunit;
using static Velmora.Tools.Reliability.HomeMaker;

namespace Velmora.Tests.Desktop;

public class RoomRewardTests
{
    [Fact]
    public void theGiftForARoomFliesIntoAWalletThatHadNotCountedItYetAndTheChoiceOfRoomsEndsIt() => RoomGame.play(null, async game =>
    {
        var (rewards, steps) = (get<IRewardManager>(), new List<string>());
        var reward = rewards.getRewardById(211)!;
        Assert.True(reward.crystals > 0);
        rewards.applyReward(211, RewardTypes.ROOM_COMPLETE);
        var crystals = get<ICurrencyManager>().getCurrency(CurrencyTypes.CRYSTALS);
        var flow = new RoomRewardFlow(null, "", "", () => steps.Add("ended"));
        flow.onShownRewards += () => steps.Add("shown");
        flow.onStartClaimingRewards += () => steps.Add("claiming");
        flow.onClaimedRewards += () => steps.Add("claimed");
        flow.onComplete += () => steps.Add("complete");
        flow.start(211);
        Assert.Equal($"{crystals - reward.crystals}", game.world.find("CrystalsMeter")!.child("Body/Value")!.get<Label>()!.text);

        await game.shown("OpenGift");
        await game.seconds(1.8f);
        await game.tap("OpenGift");
        await game.tap("RoomRewardPopup/Collect");
        await game.shown(nameof(RoomSelectPopup));
        var rooms = GameSession.getModel().getContext<RoomsContext>(RoomsContext.NAME)!;
        await game.seconds(0.8f);
        Assert.False(rooms.roomSelectPopupInteractable);
        await game.seconds(0.2f);
        Assert.True(rooms.roomSelectPopupInteractable);
        Assert.Equal("shown claiming claimed complete", string.Join(' ', steps));
        await game.press(Key.Escape);
        await game.gone(nameof(RoomSelectPopup));
        await Furnishing.goToRoom(game, 2);
        Assert.Equal("shown claiming claimed complete ended", string.Join(' ', steps));
    });

    [Fact]
    public void theFirstStarThatIsTappedCountsAndTheStoryHearsOfItAfterTheirDance() => RoomGame.play(null, async game =>
    {
        var heard = new List<int>();
        var popup = GameSession.Instance!.getPopupManager().showPopup<RoomRatePopup>()!;
        popup.initialize("", 4, get<ILocalizationManager>());
        popup.onRated += heard.Add;
        await game.seconds(1.5f);
        var last = game.placeOf(game.find("Star5"));
        await game.tap("Star3");
        await game.tap(last);
        Assert.Equal(3, get<RoomRateDataHolder>().getData().getRatingByRoomID(4));
        await game.seconds(0.1f);
        Assert.Equal([true, true, true, false, false], popup.getStarButtons().Select(static star => star.sceneObject.activeSelf));
        Assert.Empty(heard);
        await game.seconds(1.2f);
        Assert.Equal([3], heard);
    });
}
