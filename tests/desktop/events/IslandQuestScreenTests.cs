/*
 * Feeds the island quest's popup with hand-made `IslandQuestData` instead of a played round, and
 * checks what it draws and which way out it offers. Test bodies run inside `_life.sit` and reach
 * the popup through `quest`, the context looked up in the session's model. Data gets in either by
 * the context (`fillContext`, `showPopupWithWinAnimations`) or straight into the popup
 * (`showStaticAvatars`, `showProgress`, `updateUIState`). The loss of "me" in a leaderboard made
 * by `row` stands for the player's own loss.
 */
using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Events.Island;
using Velmora.Game.Events.Island.Screens;
using Velmora.Game.Net.Api;
using Velmora.Game.Ui.Binding;
using Xunit;
using static Velmora.Game.Events.Island.GetIslandQuestEventCommand;
using Scenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Tests.Desktop.Events;

/// <summary>What the popup of the island quest makes of a given state.</summary>
public sealed class IslandQuestScreenTests : IDisposable
{
    private readonly EventLife _life = new("kittyRise", "islandQuest");

    private static IModel model => GameSession.getModel();

    private static IslandQuestContext quest => model.getContext<IslandQuestContext>(IslandQuestContext.NAME)!;

    public void Dispose() => _life.Dispose();

    [Fact]
    public void theRaceShowsWhoGoesOnWhoSinksAndWhoYouAre() => _life.sit(static async me =>
    {
        var game = me.game;
        // Three stand on platform 1, and "gone" has sunk before this step begins. As "gone" is
        // lost in `now` as well, it takes no part in the step: four rows, but three travellers
        // below.
        var before = new IslandQuestData
        {
            id = 7, available = true, joined = true, cooldown = 100, platform = 1,
            leaderboard = [row("first", 1), row("me", 1), row("unlucky", 1), row("gone", 0, hasLost: true)],
        };
        var now = before with
        {
            leaderboard = [row("first", 2), row("me", 1, hasLost: true), row("unlucky", 1, hasLost: true), row("gone", 0, hasLost: true)]
        };
        var popup = quest.showPopupWithState(IslandQuestPopupState.PROGRESS)!;
        // The old standing has to be drawn first, as the step in `showProgress` sets out from
        // these avatars.
        popup.showStaticAvatars(before);
        // The first place lies on top of the others.
        Assert.Equal("me", travellers()[^1].row!.name);

        // Kept as a task and awaited further down, so that the popup can be looked at while the
        // step is still running.
        var step = popup.showProgress(now, before);
        Assert.Equal(["first", "me", "unlucky"], travellers().Select(static one => one.row!.name).Distinct().Order());
        Assert.All(travellers(), static one => Assert.Equal(one.row!.player, one.sceneObject.child("You")!.isActive));
        // The step leads from platform 1 to 2, so the plank belongs to `Raft1`, where it starts,
        // and not to `Raft0`.
        Assert.Equal((false, true), (game.find("Raft0").child("Plank")!.isActive, game.find("Raft1").child("Plank")!.isActive));
        await game.seconds(2);
        Assert.Equal("first", game.find("Deck2").getInChildren<IslandQuestAvatarUIItem>()!.row!.name);
        await step;
        // `now` sets no `timeToNextEvent`, so there is no wait to tell of and the hint stays
        // empty.
        Assert.Equal("", textOf(game, "Failed/Hint"));

        popup.updateUIState(IslandQuestPopupState.WIN,
            now with { rewardToApply = new RewardToApply { crystals = 5, rockets = 2, gliders = 3 } });
        Assert.Equal(("x5", "x2", "x3"), (textOf(game, "Crystals/Amount"), textOf(game, "Rockets/Amount"), textOf(game, "Gliders/Amount")));
        var claims = 0;
        popup.setClaimCallback(() => claims++);
        // Two clicks with nothing awaited between them: the second meets a popup that has not gone
        // yet, and must not claim again.
        popup.onCollectClick();
        popup.onCollectClick();
        await game.gone(nameof(IslandQuestPopup));
        Assert.Equal((1, 0), (claims, travellers().Count));

        // Hidden avatars are counted too, so a count of 0 after closing means that none is left,
        // not that they are merely out of sight.
        List<IslandQuestAvatarUIItem> travellers() => popup.sceneObject.getAllInChildren<IslandQuestAvatarUIItem>(includeInactive: true);
    });

    /// <summary>After a cut line the game knows of the loss and logs in again. The page has no other way out than its button.</summary>
    [Fact]
    public void aLossWhoseStepHasBeenSeenCanBeLeft() => _life.sit(static async me =>
    {
        var lost = new IslandQuestData { id = 7, available = true, joined = true, leaderboard = [row("me", 0, hasLost: true), row("first", 1)] };
        GameSession.service<IClientServerAPI>().startAuth();
        quest.hideCloseButton();
        // The same data as present and past state: there is no step left to play, and the popup
        // has to get to its page of loss without one.
        quest.showPopupWithWinAnimations(lost, lost, static () => { });
        await me.game.seconds(1.5f);
        await me.game.tap("Failed/Action");
        await me.game.gone(nameof(IslandQuestPopup));
    });

    /// <summary>The invitation itself can't be closed at first.</summary>
    [Fact]
    public void whoHasSetOutInAnotherWindowCanLeaveThePageThatWasOpenHere() => _life.sit(static async me =>
    {
        quest.hideCloseButton();
        var popup = quest.showPopupWithState(IslandQuestPopupState.INTRO)!;
        await me.game.shown("Intro/Start");
        // The player's own row arrives with `joined` while the invitation is still open, so the
        // open popup itself has to change over to the race and bring a button to leave by.
        quest.fillContext(new IslandQuestData { available = true, joined = true, cooldown = 100, leaderboard = [row("me", 0), row("other", 0)] });
        Assert.Contains(popup.sceneObject.getAllInChildren<IslandQuestAvatarUIItem>(), static one => one.row!.player);
        await me.game.seconds(1);
        me.picture("island-elsewhere");
        await me.game.tap("Race/Buttons/Leave");
        await me.game.gone(nameof(IslandQuestPopup));
    });

    /// <summary>As when the player furnishes on another computer meanwhile.</summary>
    [Fact]
    public void aRoomThatIsTakenAwayWithThePageOpenIsForgotten() => _life.sit(static async me =>
    {
        var page = await open(me.game);
        GameSession.service<ISceneLoader>().loadScene(Scenes.RoomScene);
        await me.game.seconds(2);
        await me.comeToRest();
        Pointer.topmost(default);
        // An object with a finalizer outlives the first collection. Once the finalizers have run,
        // the second one can take it and what it held.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        // If the page is still alive, the ways that lead to it become the failure message, which
        // names the holder to look for.
        var ways = page.Target is { } kept ? Holders.waysTo(new HashSet<object> { kept }).ToList() : [];
        Assert.True(ways.Count == 0, string.Join('\n', ways));

        // The popup is touched in a method of its own, so that no local of the test keeps it
        // alive. Just the weak reference comes out.
        static async Task<WeakReference> open(GameDriver game)
        {
            quest.showPopupWithWinAnimations(new IslandQuestData { id = 7 }, new IslandQuestData { id = 7 }, static () => { });
            await game.seconds(1.5f);
            return new WeakReference(game.find<IslandQuestPopup>());
        }
    });

    [Fact]
    public void theQuestsFaceFollowsItsStateAndAHastyPlayerSetsOutOnce() => _life.sit(static async me =>
    {
        var state = new IslandQuestData
        {
            available = true,
            joined = true,
            cooldown = 100,
            leaderboard = [row("me", 1), row("a", 0, hasLost: true), row("b", 1)],
        };
        // Starting from a running quest, each case changes one value: a wait for the next event
        // gives LOSE, not having joined gives INTRO, and a cooldown of 0 keeps the face but ends
        // `active`. The counts stay at 2 of 3, as "a" has lost.
        foreach (var (data, face, isActive) in new[]
        {
            (state, IslandQuestPopupState.PROGRESS, true), (state with { timeToNextEvent = 5 }, IslandQuestPopupState.LOSE, false),
            (state with { joined = false }, IslandQuestPopupState.INTRO, false),
            (state with { cooldown = 0 }, IslandQuestPopupState.PROGRESS, false),
        })
        {
            quest.fillContext(data);
            Assert.Equal((face, isActive, 2, 3), (quest.state, quest.active, quest.playersCount, quest.totalPlayersCount));
        }

        var joins = 0;
        // Used as a counter: `joins` rises from 0, so `++joins < 0` is false and no reply is lost.
        me.line.loses = command => command == name && ++joins < 0;
        model.runCommand("IslandQuest.startQuest");
        model.runCommand("IslandQuest.startQuest");
        await me.game.seconds(1);
        Assert.Equal(1, joins);

        me.game.world.clock.shift += TimeSpan.FromHours(31);
        await me.game.seconds(1);
        // After 31 hours the quest has run out, yet the player still counts as joined: time alone
        // doesn't take the quest away.
        Assert.True(EventPlayer.get<IslandQuestDataHolder>().getData() is { joined: true, cooldown: 0 });
    });

    private static LeaderboardItem row(string who, int platform, bool hasLost = false) =>
        new() { name = who, deviceId = who, platform = platform, lose = hasLost, player = who == "me" };

    private static string textOf(GameDriver game, string label) => game.find(label).get<Label>()!.text;
}
