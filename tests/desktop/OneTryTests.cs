using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Level;
using Velmora.Tests.Desktop.Events;
using Xunit;
using static Velmora.Tools.Reliability.HomeMaker;

namespace Velmora.Tests.Desktop;

public class OneTryTests
{
    private const int MISSING = 987654;

    /// <summary>Brings five moves, which cost as much as the first pack, and crystals of its own.</summary>
    private const int OFFER = 61, OFFERED_CRYSTALS = 500, PRICE_OF_FIVE_MOVES = 200;

    private enum Stage
    {
        Begun,
        Moved,
        OutOfMoves,
        MovesBought,
        MovesBoughtTwice,
        PlayedOn,
    }

    [Fact]
    public void aPrizeThatDoesNotExistLeavesItsWinnerWithTheCoinsAndTheNextLevel() => RoomGame.play(null, async game =>
    {
        get<IConfigProvider>().getConfig<OneShotLevelsConfig>().levels = [new() { level = 1, rewardId = MISSING }];
        game.expectError($"{MISSING}");
        await RoomGame.enterLevel(game);
        await RoomGame.win(game);
        await game.until(() => game.reachable("RoomHud/Play/Body") != null, "the room", 60);

        Assert.Equal(2, get<ILevelProgression>().getLevelNumber());
        Assert.True(get<ICurrencyManager>().getCurrency(CurrencyTypes.COINS) > 0);
        await RoomGame.enterLevel(game);
    });

    /// <summary>On an island quest they are told of that first, and a hasty second click answers nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void whoLeavesIsToldThatItWasTheOnlyTry(bool isOnIslandQuest) => RoomGame.play(null, async game =>
    {
        get<IConfigProvider>().getConfig<OneShotLevelsConfig>().levels = [new() { level = 1, rewardId = 6 }];
        await RoomGame.enterLevel(game);
        await RoomGame.swipe(game);
        var popups = GameSession.Instance!.getPopupManager();
        popups.getPopup<ExitLevelPopup>(true)!.tryToChangeState(isOnIslandQuest);
        popups.showPopup<ExitLevelPopup>();
        await game.seconds(1);
        Assert.Equal(isOnIslandQuest, game.world.find("OneTry") == null);
        if (isOnIslandQuest)
        {
            var leave = game.placeOf(game.find("ExitLevelPopup/Panel/Body/Leave"));
            await game.tap(leave);
            await game.tap(leave);
            await game.seconds(1);
        }
        RoomGame.picture(game, "only-try");
        Assert.Contains("gift", game.find("ExitLevelPopup/Panel/Body/Message").get<Label>()!.text);
        await game.tap("ExitLevelPopup/Panel/Body/Leave");
        await game.gone("LevelView");
        Assert.Equal((2, 4), (get<ILevelProgression>().getLevelNumber(), get<ILivesManager>().getLives()));
    });

    /// <summary>
    /// To close the window is to leave the level. A kill costs nothing that isn't lost already, and what was paid for moves comes back
    /// until one of them is made.
    /// </summary>
    [Fact]
    public void theOnlyTryIsOverWhenItIsLostOrLeftAndUnusedMovesArePaidBack()
    {
        using var life = new EventLife();
        var (due, after) = ((level: 1, lives: 5, crystals: 0), "nothing");
        foreach (var (stage, isKilled, levels, lives, crystals) in new[]
        {
            (Stage.Begun, false, 0, 0, 0),
            (Stage.Moved, true, 0, 0, 0),
            (Stage.Moved, false, 1, -1, 0),
            (Stage.OutOfMoves, true, 1, 0, 0),
            (Stage.OutOfMoves, false, 1, -1, 0),
            (Stage.MovesBought, true, 0, 0, 0),
            (Stage.MovesBoughtTwice, true, 0, 0, OFFERED_CRYSTALS + PRICE_OF_FIVE_MOVES),
            (Stage.MovesBought, false, 1, -1, 0),
            (Stage.PlayedOn, true, 0, 0, -PRICE_OF_FIVE_MOVES),
        })
        {
            life.sit(async me =>
            {
                if (after == "nothing")
                    get<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 1000 - me.crystals);
                due.crystals = after == "nothing" ? 1000 : due.crystals;
                Assert.Equal((after, due), (after, look(me)));
                get<IConfigProvider>().getConfig<OneShotLevelsConfig>().levels = [new() { level = due.level, rewardId = 6 }];
                await RoomGame.enterLevel(me.game);
                await playUntil(me.game, stage);
                await me.game.seconds(0.5f);
                if (isKilled)
                    me.kill();
            });
            (due, after) = ((due.level + levels, due.lives + lives, due.crystals + crystals), $"{stage}, {(isKilled ? "killed" : "closed")}");
        }
        life.sit(me =>
        {
            Assert.Equal((after, due), (after, look(me)));
            return Task.CompletedTask;
        });

        static (int, int, int) look(EventPlayer me) => (get<ILevelProgression>().getLevelNumber(), get<ILivesManager>().getLives(), me.crystals);
    }

    private static async Task playUntil(GameDriver game, Stage stage)
    {
        if (stage >= Stage.Moved)
            await RoomGame.swipe(game);
        if (stage < Stage.OutOfMoves)
            return;
        RoomGame.level.levelHistory.setMovesCount(1);
        RoomGame.swap();
        await game.shown(nameof(PreFailPopup), 30);
        if (stage == Stage.OutOfMoves)
            return;
        await game.seconds(1.5f);
        await game.tap("PlayOn");
        await game.gone(nameof(PreFailPopup));
        await game.seconds(2);
        // Such as a purchase that the store confirms late.
        if (stage == Stage.MovesBoughtTwice)
            get<IRewardManager>().applyReward(OFFER, RewardTypes.PURCHASE);
        if (stage == Stage.PlayedOn)
            await RoomGame.swipe(game);
    }
}
