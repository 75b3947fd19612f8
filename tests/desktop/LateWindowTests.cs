using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Events;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Generator.Screens;
using Velmora.Game.Events.Luck;
using Velmora.Game.Events.Luck.Screens;
using Velmora.Game.Level;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Game.Rooms.Screens.Special;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Desktop.Account;
using Velmora.Tests.Desktop.Events;
using Velmora.Tests.Game.Economy.Rewards;
using Velmora.Tools.Reliability;
using Xunit;
using static Velmora.Tests.Desktop.Events.EventPlayer;

namespace Velmora.Tests.Desktop;

/// <summary>Windows that wait for an answer or a picture before they open, and find something else there by then.</summary>
public sealed class LateWindowTests : IDisposable
{
    private const int LIVING_ROOM = 2;
    private const int FIRST_DAYS_REWARD = 341;

    private readonly EventLife _life = new("dailyLuck");

    public void Dispose() => _life.Dispose();

    /// <summary>Whichever line the player has: the server's answer can come before the room, or long after the keepsake's picture.</summary>
    [Theory]
    [InlineData(0), InlineData(3)]
    public void theRewardOfTheDayAndAKeepsakeOpenOneAfterTheOther(float secondsToAnswer)
    {
        _life.replace("Server/dailyLuck.json", $$"""{"rewardIds": [{{string.Join(", ", Enumerable.Repeat(FIRST_DAYS_REWARD, 7))}}]}""");
        _life.sit(me => meetBoth(me, secondsToAnswer));
    }

    private static async Task meetBoth(EventPlayer me, float secondsToAnswer)
    {
        await me.comeToRest();
        await Furnishing.goToRoom(me.game, LIVING_ROOM);
        var (crystals, seen) = (me.crystals, watch(me.game));
        me.game.world.clock.shift += TimeSpan.FromDays(1);
        get<IDailyLuckController>().setTimeToNextRequest(0);
        me.line.takes = command => command == GetDailyLuckCommand.name ? secondsToAnswer : 0;
        await Furnishing.furnishUpTo(me.game, LIVING_ROOM, Furnishing.room.currentRoomConfig.items.Single(static item => item.isSpecial).id);

        await me.game.tap("Card/Claim", 15);
        await me.game.gone(nameof(DailyLuckUniversalPopup));
        await me.game.tap("WinIt");
        await me.game.shown(nameof(StartLevelPopup));
        Assert.Equal(crystals + Prizes.crystalsOf(FIRST_DAYS_REWARD), me.crystals);
        Assert.Equal([nameof(DailyLuckUniversalPopup), nameof(TimeToWinSpecialItemPopup), nameof(StartLevelPopup)], seen);
    }

    [Fact]
    public void theRewardOfASignInWaitsUntilThePlayerIsBackFromTheirLevel() => _life.sit(async me =>
    {
        await me.comeToRest();
        var crystals = me.crystals;
        me.line.takes = static command => command == ClaimSignInRewardCommand.name ? 6 : 0;
        await SignInTests.signIn(me.game, "Facebook", "Ann", "marmalade");
        await me.game.gone("SaveProgressPopup");
        await RoomGame.enterLevel(me.game);
        await me.game.seconds(7);
        Assert.False(me.sees(nameof(FacebookLoginPopup)));
        await RoomGame.leave(me.game);
        await me.game.tap("Collect");
        await me.game.gone(nameof(FacebookLoginPopup));
        Assert.Equal(crystals + 100, me.crystals);
    });

    /// <summary>Such as one that a parent had to approve.</summary>
    [Fact]
    public void aPurchaseThatIsApprovedDuringALevelIsPaidAtOnceAndShownInTheRoom() => _life.sit(static async me =>
    {
        await me.comeToRest();
        var crystals = me.crystals;
        var approve = await buyLater(me.game);
        await RoomGame.enterLevel(me.game);
        approve();
        await me.game.seconds(2);
        Assert.Equal((crystals + 500, false), (me.crystals, me.sees(nameof(UniversalRewardPopup))));
        await RoomGame.leave(me.game);
        await RewardPopupTests.collect(me.game);
    });

    [Fact]
    public void aGeneratorThatIsApprovedDuringALevelIsShownInTheRoom() => _life.sit(static async me =>
    {
        await me.comeToRest();
        var approve = await buyLater(me.game, static () => get<ILimitedTimeGeneratorManager>().buyGenerator(0));
        await RoomGame.enterLevel(me.game);
        approve();
        await me.game.seconds(2);
        Assert.False(me.sees(nameof(GeneratorPurchaseConfirmedPopup)));
        await RoomGame.leave(me.game);
        await me.game.shown(nameof(GeneratorPurchaseConfirmedPopup));
    });

    /// <summary>Between its gift and the choice of the next room, nothing is open for a moment.</summary>
    [Fact]
    public void nothingComesBetweenTheWindowsThatEndARoom() => RoomGame.play(null, static async game =>
    {
        get<IPlayerPersistenceManager>().player.name = HomeMaker.NAME;
        var approve = await buyLater(game);
        await Furnishing.furnishUpTo(game, 1, null);
        Furnishing.save.isFullyOpen = false;
        Furnishing.save.isOpenedFirstTime = true;
        var seen = watch(game);
        get<ISceneLoader>().loadScene(Scenes.RoomScene);
        await hearOut(game);
        approve();
        await game.seconds(2);
        await game.tap("OpenGift");
        await game.tap("RoomRewardPopup/Collect");
        await game.shown(nameof(RoomSelectPopup));
        await game.seconds(2);
        await game.press(Key.Escape);
        await game.gone(nameof(RoomSelectPopup));
        await hearOut(game);
        await RewardPopupTests.collect(game);
        Assert.Equal([nameof(RoomRewardPopup), nameof(RoomSelectPopup), nameof(UniversalRewardPopup)], seen);
    }, withStories: true);

    /// <summary>The meters stay in reach while an event has the room to itself and the server takes its time.</summary>
    [Fact]
    public void whatAnEventOpensWaitsForWhoeverHasGoneToTheShopMeanwhile() => _life.sit(static async me =>
    {
        await me.comeToRest();
        var answer = new TaskCompletionSource();
        get<EventStage>().play(async () =>
        {
            await answer.Task.patiently();
            EventStage.popups.showPopup<ComingSoonPopup>();
        }).forget();
        await me.game.tap("CrystalsMeter/Body/Add");
        await me.game.shown(nameof(ShopPopup));
        answer.SetResult();
        await me.game.seconds(2);
        Assert.False(me.sees(nameof(ComingSoonPopup)));
        await me.game.press(Key.Escape);
        await me.game.shown(nameof(ComingSoonPopup));
    });

    /// <summary>Listens to the story, and gives the room all stars, until there is a gift.</summary>
    private static async Task hearOut(GameDriver game)
    {
        for (; game.world.find("OpenGift") == null; await game.seconds(0.5f))
            if ((game.reachable("Star5") ?? game.reachable("TouchZone")) is { } next)
                await game.tap(next);
    }

    private static Task<Action> buyLater(GameDriver game) => buyLater(game, static () => get<IShopManager>().initiatePurchase("Crystals1"));

    /// <returns>What has the store sell it.</returns>
    private static async Task<Action> buyLater(GameDriver game, Action buy)
    {
        var store = (PracticeStore)get<IStore>();
        store.answer = PracticeAnswer.Defer;
        buy();
        await game.seconds(1);
        await game.press(Key.Escape);
        await game.seconds(1);
        return store.approveDeferred;
    }

    /// <summary>Notes these windows as they open, and fails when one opens over another.</summary>
    private static List<string> watch(GameDriver game)
    {
        var seen = new List<string>();
        get<IEventManager>().addListener(GameGlobalEvents.ShowPopup, shown =>
        {
            if (shown is not (DailyLuckUniversalPopup or TimeToWinSpecialItemPopup or StartLevelPopup or UniversalRewardPopup or RoomSelectPopup)
                || game.world.find<SceneTransitionScreen>() is { isHidingNow: false })
                return;
            seen.Add(shown.GetType().Name);
            Assert.DoesNotContain(game.world.findAll<BasePopup>(), other => other != shown && !other.isHidingNow);
        });
        return seen;
    }
}
