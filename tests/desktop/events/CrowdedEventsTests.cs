using System.Numerics;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Progression;
using Velmora.Game.Events.Island.Screens;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Kitty.Screens;
using Velmora.Tools.Sheets;
using Velmora.Tools.Trial;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

/// <summary>Several events have something to show after the same win.</summary>
public sealed class CrowdedEventsTests : IDisposable
{
    private readonly EventLife _life = new("kittyRise", "islandQuest");

    public CrowdedEventsTests() => _life.replace("Server/Events/KittyRise.json",
        """{"rules":{"platforms":[{"level":1,"rewardId":262},{"level":1,"rewardId":262},{"level":9,"rewardId":263}]}}""");

    public void Dispose() => _life.Dispose();

    [Fact]
    public void whatCanWaitComesAfterTheNextWinAndNothingIsLost() => _life.sit(static async me =>
    {
        await me.pickAndBegin(KittyRise, IslandQuest);
        var gifts = 0;
        EventPlayer.get<IRewardManager>().onRewardApplied += (_, source, _) => gifts += source == RewardTypes.KITTY_RISE ? 1 : 0;
        Assert.Equal([nameof(KittyRisePopup)], await win(me));
        Assert.Equal(1, gifts);
        Assert.Equal(nameof(IslandQuestPopup), (await win(me))[0]);
        await win(me);
        Assert.Equal(2, gifts);
    });

    [Fact]
    public void aWinThatHasPaidForTheNextPieceOfFurnitureLeavesTheEventsForTheNextWin() => _life.sit(static async me =>
    {
        await Furnishing.furnishUpTo(me.game, 1, "box_2");
        EventPlayer.get<ICurrencyManager>().remove(CurrencyTypes.COINS, int.MaxValue);
        await me.pickAndBegin(KittyRise, IslandQuest);
        Assert.Empty(await win(me));
        Assert.Equal([nameof(KittyRisePopup)], await win(me));
    });

    [Fact]
    public void afterTheLastWinOfAllNothingWaitsForAnother()
    {
        var levels = JObject.Parse(BuiltInContent.readText("Data/Configs/levels")!);
        (levels["maxLevel"], levels["version"]) = (1, 100);
        _life.replace("Configs/levels.json", levels.ToString());
        _life.sit(static async me =>
        {
            await Furnishing.furnishUpTo(me.game, 1, "box_2");
            EventPlayer.get<ICurrencyManager>().remove(CurrencyTypes.COINS, int.MaxValue);
            await me.pickAndBegin(KittyRise, IslandQuest);
            var gifts = 0;
            EventPlayer.get<IRewardManager>().onRewardApplied += (_, source, _) => gifts += source == RewardTypes.KITTY_RISE ? 1 : 0;
            await win(me);
            Assert.Equal(1, gifts);
        });
    }

    [Fact]
    public void anEventThatOpensWhileTwoAreRunningInvitesOnceAndIsPlayedBesideThem()
    {
        using var life = liveBesideTwo("kittyRise");
        life.sit(static async me =>
        {
            await me.pickAndBegin(DesignersCup, StarRush);
            Assert.False(me.status(KittyRise).available);
            EventPlayer.get<ILevelProgression>().setCurrentLevel(3, 1);
            await me.winALevel();
            await me.comeToRest();
            await me.winALevel();
            await me.game.shown("Intro", 20);
            await me.game.seconds(0.6f);
            me.picture("event-opens");
            await me.game.tap("Intro/Start");
            await me.comeToRest();
            me.picture("three-events");
            Assert.All([DesignersCup, StarRush, KittyRise], type => Assert.True(me.sees($"{type}Icon")));
            await me.winQuickly();
            Assert.Equal(1, EventPlayer.get<IKittyRiseDataHolder>().getData().totalProgression);
        });
    }

    [Fact]
    public void anEventThatHasJustOpenedNeverPassesForOneThatIsOver()
    {
        using var life = liveBesideTwo("starsEvent");
        life.sit(static async me =>
        {
            await me.pickAndBegin(DesignersCup, StarRush);
            EventPlayer.get<ILevelProgression>().setCurrentLevel(3, 1);
            me.line.takes = static _ => 0.5f;
            await me.winALevel();
            await me.comeToRest(() =>
            {
                Assert.False(me.game.world.find("StarsEventIcon")?.child("Over") is { isActive: true });
                return false;
            });
            Assert.True(me.sees("StarsEventIcon"));
        });
    }

    /// <summary>With more icons than the rules allow by now, in the narrowest window and the widest.</summary>
    [Theory]
    [InlineData(1440)]
    [InlineData(2376)]
    public void howeverManyEventsRunEachCanBePressedAndCoversNothing(int width) => RoomGame.play(null, async game =>
    {
        Screen.resize(width, 1080);
        foreach (var one in LiveEvents.profiles)
            iconOf(one).active = true;
        iconOf(LiveEvents.findProfile(ClubChallenge)!).ready = true;
        await game.seconds(0.5f);
        var (hand, first) = (new Hand(game), findIcons(game));
        Assert.Equal((4, true), (first.Count, first.Contains("ClubChallengeIcon")));
        Assert.All(first, icon =>
        {
            var pressed = Pointer.topmost(game.placeOf(game.find(icon + "/Timer")))!;
            Assert.True(pressed.transform.isBelow(game.find(icon + "/Main").transform));
        });
        Assert.Empty(hand.findFaults());

        Func<Task>[] waysToClose =
        [
            () => game.press(Key.Escape),
            () => game.tap(new Vector2(width, 1080) / 2),
            async () =>
            {
                EventStage.popups.showPopup<MoreLivesPopup>();
                await game.seconds(1);
                await game.press(Key.Escape);
                await game.gone(nameof(MoreLivesPopup));
            },
        ];
        foreach (var close in waysToClose)
        {
            await game.tap("MoreEvents/Main");
            await game.seconds(0.5f);
            Assert.Empty(hand.findFaults());
            Assert.Equal(LiveEvents.profiles.Count + 1, findIcons(game).Count);
            await close();
            await game.seconds(0.5f);
            Assert.Equal(first, findIcons(game));
        }
        RoomGame.picture(game, "all-events", width);

        var tokensToShow = GameSession.getServiceLocator().createWithInjection<EventsProgressionContext>();
        GameSession.getModel().registerContext(EventsProgressionContext.NAME, tokensToShow);
        tokensToShow.availableEvents = [.. LiveEvents.profiles.Select(static one => one.type)];
        EventsHub.find()!.setEventRewardsActive(true);
        tokensToShow.collectIcons();
        await game.seconds(1);
        RoomGame.picture(game, "all-tokens", width);
        var tokens = game.world.findAll<EventsProgressItemView>();
        Assert.Equal(LiveEvents.profiles.Count, tokens.Count);
        var column = game.find("MoreEvents").transform.getScreenRect();
        Assert.All(tokens, token => Assert.InRange(token.transform.getScreenRect().center.X, column.max.X + 50, width - 50));

        // Whoever has no club sees its token stay.
        tokens = tokens.FindAll(static token => token.isAvailable());
        var landings = tokens.ConvertAll(static token => placeOf(token));
        for (var end = game.world.clock.realTime + 3; game.world.clock.realTime < end; await game.frames())
            for (var i = 0; i < tokens.Count; i++)
                if (placeOf(tokens[i]).X < landings[i].X)
                    landings[i] = placeOf(tokens[i]);
        Assert.All(landings, place => Assert.Contains(first, icon => game.find(icon + "/Main").transform.getScreenRect().contains(place)));

        static Vector2 placeOf(EventsProgressItemView token) => token.sceneObject.child("Body")!.child("Token")!.transform.getScreenRect().center;
    });

    [Theory]
    [InlineData("Offer"), InlineData("PiggyBank"), InlineData("DailyLuck"), InlineData("Generator")]
    public void thePlateBelowAnIconAtTheRightIsAPartOfItsButton(string name) => RoomGame.play(null, async game =>
    {
        var icon = game.find("RightColumn").child($"{name}/Body/{name}Icon")!;
        icon.setActive(true);
        await game.frames(2);
        var plate = icon.transform.getScreenRect();
        Assert.Same(icon.child("Icon"), Pointer.topmost(new Vector2(plate.center.X, plate.y + plate.height / 6))!.transform.parent!.sceneObject);
    });

    private static EventIconContext iconOf(EventProfile one) =>
        GameSession.getModel().getContext<EventIconContext>($"{EventsIconHandler.NAME}.{one.iconName}")!;

    private static List<string> findIcons(GameDriver game) => [.. game.world.findAll<EventHubIcon>()
        .Select(static icon => icon.name).Where(name => game.reachable(name + "/Main") != null).Order()];

    /// <summary>A life in which an event opens after the third level, when two others are running.</summary>
    private static EventLife liveBesideTwo(string late)
    {
        var life = new EventLife("designersCup", "starRush", late);
        var unlocks = JObject.Parse(Switches.unlock("designersCup", "starRush", late));
        unlocks[late] = 2;
        life.replace("Configs/featureUnlock.json", unlocks.ToString());
        return life;
    }

    /// <summary>The events that have shown something before the player was left alone.</summary>
    private static async Task<List<string>> win(EventPlayer me)
    {
        await me.winALevel();
        var seen = new List<string>();
        await me.comeToRest(() =>
        {
            foreach (var popup in new[] { nameof(KittyRisePopup), nameof(IslandQuestPopup) })
                if (me.sees(popup) && !seen.Contains(popup))
                    seen.Add(popup);
            return false;
        });
        return seen;
    }
}
