/*
 * Plays live events through their tabs on the debug panel and checks what their screens and
 * histories say afterwards. Most tests go through play, which opens an EventLife for the named
 * events, puts TESTER in place and runs the story in one sitting; the clubs challenge opens its
 * own life because it needs two. Stories that pick events do so before they show the panel whose
 * tabs they tap. The lookups by GameEventType (_reports, screenOf, tabOf and commandOf) have to
 * stay in step when a type is added. The press helpers let the game settle after a tap, so that
 * the next one finds its button.
 */
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Challenge;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Quest;
using Velmora.Game.Events;
using Velmora.Game.Events.Birdie;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Island;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Rush;
using Velmora.Game.Events.Seahorse;
using Velmora.Game.Events.Stars;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Xunit;
using static Velmora.Game.Events.Birdie.GetBirdieBountyCommand;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

/// <summary>A tester drives the live events from their screens, without playing a level.</summary>
public sealed class EventScreenTests
{
    /// <summary>
    /// Has to replace ../velmora.json before the first sitting, as play and the challenge test both
    /// do.
    /// </summary>
    private const string TESTER = """{"environment": "DEV"}""";
    /// <summary>
    /// Three days and one hour, which pass between the two sittings of the challenge test.
    /// </summary>
    private const int HOURS_OF_A_QUEST = 73;

    /// <summary>What the screen says after a won level, after a lost one, and when the event has begun again.</summary>
    private static readonly Dictionary<GameEventType, (string won, string lost, string again)> _reports = new()
    {
        [DesignersCup] = ("Score: 2", "Score: 2", "Score: 0"),
        [KittyRise] = ("currentLevel: 1", "lives: 2", "currentLevel: 0"),
        [Seahorse] = ("Score: 1", "Score: 1", "Score: 0"),
        [IslandQuest] = ("Platform: 1", "NOT JOINED", "Platform: 0"),
        [StarRush] = ("Score: 1 from", "Score: 1 from", "Score: 0 from"),
        [BirdieBounty] = ("Place: 1", "Place: 0", "Place: 0"),
        [StarsEvent] = ("Score: 1", "Score: 1", "Score: 0"),
    };

    /// <summary>
    /// Each pair is picked together in one sitting. StarsEvent is in no pair, because it is driven
    /// without being picked; with it, the pairs cover the seven keys of _reports.
    /// </summary>
    public static TheoryData<GameEventType, GameEventType> rounds =>
        new() { { DesignersCup, KittyRise }, { Seahorse, IslandQuest }, { StarRush, BirdieBounty } };

    /// <summary>
    /// All three events share one sitting, so the later ones are driven after the earlier ones have
    /// been submitted, reset and opened.
    /// </summary>
    [Theory, MemberData(nameof(rounds))]
    public void anEventHearsOfLevelsThatNobodyHasPlayedAndBeginsAgain(GameEventType first, GameEventType second) =>
        play([first, second, StarsEvent], async me =>
        {
            // Only the pair is picked; StarsEvent has to hear of levels without that.
            await me.pickAndBegin(first, second);
            EventDebugPanel.find()!.show();
            foreach (var type in new[] { first, second, StarsEvent })
                await drive(me, type);
        });

    /// <summary>
    /// The pair is left twice in the same sitting: first by one command for each event, such as
    /// debug.resetDesignersCup and debug.resetKittyRise, then by the single debug.resetAllEvents.
    /// The second round also shows that events which were reset can be picked again.
    /// </summary>
    [Theory, MemberData(nameof(rounds))]
    public void aResetFromTheRoomTakesTheTesterOut(GameEventType first, GameEventType second) => play([first, second], async me =>
    {
        foreach (var resets in new[] { new[] { commandOf(first), commandOf(second) }, ["resetAllEvents"] })
        {
            await me.pickAndBegin(first, second);
            // Without this check the wait below could pass at once for events that had never been
            // joined.
            Assert.True(me.status(first).joined && me.status(second).joined);
            foreach (var reset in resets)
                GameSession.getModel().runCommand("debug." + reset);
            await me.game.until(() => !me.status(first).joined && !me.status(second).joined, "both events to be left");
            // Gives an event that would start again by itself the time to do so before the check
            // that neither is activated.
            await me.game.seconds(1);
            Assert.False(me.status(first).activated || me.status(second).activated);
        }
    });

    /// <summary>
    /// Sets a time on the cup's screen and a loss on the kitty's, then lets SubmitAll send both,
    /// together with the stars, whose tab is never opened.
    /// </summary>
    [Fact]
    public void oneButtonSendsWhatIsChosenOnAllScreens() => play([DesignersCup, KittyRise, StarsEvent], static async me =>
    {
        var game = me.game;
        await me.pickAndBegin(DesignersCup, KittyRise);
        EventDebugPanel.find()!.show();
        await game.tap("CupTab");
        // The field is tapped first so that the typed text goes into it.
        await game.tap("CupScreen/Controls/Minutes");
        await game.type("120");
        await game.tap("CupScreen/Controls/Seconds");
        await game.type("5");
        var cup = screenOf(DesignersCup);
        // 120 minutes and 5 seconds make 120 * 60 + 5 = 7205 seconds. Nothing is sent yet, so the
        // timer still stands at 2d 19h.
        Assert.Equal((7205, "2d 19h"), (cup.getDeltaSeconds(), cup.timer));
        await game.tap("KittyTab");
        // The outcome starts as a win, so a tap on it turns it into a loss: the kitty's history
        // gets an L below, while the untouched cup gets a W.
        await game.tap("KittyScreen/Controls/Outcome/Win");
        await game.tap("SubmitAll");
        await game.seconds(1);
        await me.comeToRest();
        await game.shown("SubmitAll");
        me.picture("all-events");
        // The two hours chosen for the cup have gone from its timer, from 2d 19h to 2d 17h.
        Assert.Equal(("W", "L", "W", "2d 17h"), (cup.history, screenOf(KittyRise).history, screenOf(StarsEvent).history, cup.timer));
        // Seahorse is not among the events of this life, so its screen stays locked and SubmitAll
        // leaves no mark in its history.
        Assert.Equal(("LOCKED", ""), (screenOf(Seahorse).status, screenOf(Seahorse).history));
        Assert.Matches(@"ends in \d\d:\d\d:\d\d", game.find("Midnight").get<Label>()!.text);
    });

    /// <summary>
    /// The streak is first filled and claimed by direct requests, without the screen; only the loss
    /// goes through SubmitAll.
    /// </summary>
    [Fact]
    public void aLossThatAllEventsHearOfSendsTheBirdBackAtOnce() => play([StarRush, BirdieBounty], static async me =>
    {
        await me.pickAndBegin(StarRush, BirdieBounty);
        // Takes the number of wins from the event's own data, so the streak is full whatever its
        // length.
        for (var wins = 0; wins < BirdieBountyData.maxWinInARow; wins++)
            await ask(ActionType.Win);
        await ask(ActionType.Claim);
        EventDebugPanel.find()!.show();
        await me.game.tap("BirdieTab");
        await me.game.tap("BirdieScreen/Controls/Minutes");
        await me.game.type("31");
        // Turns the outcome from win to loss.
        await me.game.tap("BirdieScreen/Controls/Outcome/Win");
        await me.game.tap("SubmitAll");
        // Waits for the popup to open before waiting for rest, because the game might still be at
        // rest just after the tap.
        await me.game.until(static () => EventStage.popups.isAnyPopupActive(), "the bird to fly back");
        await me.comeToRest();
        await me.game.shown("SubmitAll");
        Assert.Equal(("ACTIVE\nPlace: 0", "L"), (screenOf(BirdieBounty).status, screenOf(BirdieBounty).history));

        static Task<BirdieBountyData> ask(ActionType action) => EventPlayer.get<IBirdieBountyDataRequester>().requestAsync(action);
    });

    /// <summary>
    /// Here the cup is never picked. Open shows no popup, and neither a won nor a lost level joins
    /// the tester or enters the history; only Reset brings the cup to ACTIVE.
    /// </summary>
    [Fact]
    public void anEventThatNobodyHasPickedHearsOfLevelsToo() => play([DesignersCup, KittyRise], static async me =>
    {
        var (game, cup) = (me.game, screenOf(DesignersCup));
        EventDebugPanel.find()!.show();
        await game.tap("CupTab");
        await press("Open");
        Assert.False(EventStage.popups.isAnyPopupActive());
        await press("Submit");
        Assert.Equal(("NOT JOINED", ""), (cup.status, cup.history));

        // Of a lost level the cup is only asked how it stands.
        await press("Outcome/Win");
        // The outcome is now a loss, and the result has to be the same as for the win.
        await press("Submit");
        Assert.Equal(("NOT JOINED", ""), (cup.status, cup.history));
        await press("Reset");
        await me.comeToRest();
        Assert.StartsWith("ACTIVE\nPlace: ", cup.status);
        // With no minutes field to read, the 5 typed into the seconds does not count either: the
        // result is 0, not 5 and not an exception.
        cup["minTransform"] = null;
        await game.tap("CupScreen/Controls/Seconds");
        await game.type("5");
        Assert.Equal(0, cup.getDeltaSeconds());

        async Task press(string button)
        {
            await game.tap("CupScreen/Controls/" + button);
            await game.seconds(1.5f);
        }
    });

    /// <summary>
    /// Nothing is tapped after Join: the race popup has to close and the panel has to come back
    /// unaided.
    /// </summary>
    [Fact]
    public void whoJoinsARaceThatTheyAreInSeesTheScreenAgainByThemselves() => play([Seahorse, IslandQuest], static async me =>
    {
        await me.pickAndBegin(Seahorse, IslandQuest);
        EventDebugPanel.find()!.show();
        await me.game.tap("SeahorseTab");
        await me.game.tap("SeahorseScreen/Controls/Join");
        // Has to come before the next wait, whose condition could already hold while the popup has
        // yet to open.
        await me.game.until(static () => EventStage.popups.isAnyPopupActive(), "the race");
        await me.game.until(static () => !EventStage.popups.isAnyPopupActive() && EventDebugPanel.find()!.sceneObject.isActive,
            "the screen");
    });

    /// <summary>
    /// The club is made by a command to the server, so the game's copy of the group has to be
    /// refreshed before the debug commands can work on it.
    /// </summary>
    [Fact]
    public void aClubOfMadeUpPlayersWinsLevelsForItsQuest() =>
        play(["groups", "clubsIcon", "clubQuest", "clubChallenge"], static async me =>
        {
            var (game, deviceId) = (me.game, Club.myId);
            await EventPlayer.get<ICommandSender>().askAsync(new CreateGroupCommand(deviceId, "Testers", "", 2, true, 0, ""));
            await refresh();
            var quest = GameSession.getModel().getContext<ClubQuestDebugContext>(ClubQuestDebugContext.NAME)!;
            await run("addFakePlayerToGroup");
            await run("addFakePlayerToGroup");
            // One made-up player progresses, then all of them do; with the tester's own Submit the
            // quest has to read 4.
            await run("makeAFakePlayerProgress");
            await run("makeAllFakePlayersProgress");
            EventDebugPanel.find()!.show();
            await game.tap("QuestTab");
            await press("Submit");
            me.picture("event-quest");
            Assert.Equal(("ACTIVE\n quest progress: 4", "W"), (quest.status, quest.history));
            // Reset empties the history, after which the quest is joined again by way of its
            // intro.
            await press("Reset");
            Assert.Empty(quest.history);
            await press("Join", "Intro/Start");
            await press("Open");

            Task press(string button, string? then = null) => pressOn(me, "QuestScreen", button, then);

            async Task run(string command)
            {
                // The command gets a second to take effect before the group is read back.
                GameSession.getModel().runCommand("debug." + command);
                await game.seconds(1);
                await refresh();
            }

            async Task refresh()
            {
                // Asks the server for the tester's group and puts the answer into the game's own
                // copy.
                EventPlayer.get<IGroupMemberInfoProvider>().getGroupInfo().updateData(
                    (await EventPlayer.get<ICommandSender>()
                        .askAsync<GetUserGroupCommand.Response>(new GetUserGroupCommand(deviceId))).data);
            }
        });

    /// <summary>
    /// Needs two sittings with time between them, which play does not offer: the first sets the
    /// level and founds the club, the second joins the challenge.
    /// </summary>
    [Fact]
    public void theClubsChallengeCountsTheTestersWins()
    {
        using var life = new EventLife("groups", "clubsIcon", "clubQuest", "clubChallenge");
        life.replace("../velmora.json", TESTER);
        life.sit(static async _ =>
        {
            EventPlayer.get<ILevelProgression>().setCurrentLevel(3, 1);
            await EventPlayer.get<ICommandSender>().askAsync(new CreateGroupCommand(Club.myId, "Testers", "", 2, true, 0, ""));
        });
        // The life goes on between sittings, so the club is 73 hours old when the game starts
        // again.
        life.away(HOURS_OF_A_QUEST);
        life.sit(static async me =>
        {
            var challenge = GameSession.getModel().getContext<ClubChallengeDebugContext>(ClubChallengeDebugContext.NAME)!;
            EventDebugPanel.find()!.show();
            await me.game.tap("ChallengeTab");
            await press("Join", "Intro/Start");
            await press("Submit");
            await press("Submit");
            me.picture("event-challenge");
            // Each of the two submits counts once for the tester and once for the club, and moves
            // currentLevel to 2.
            Assert.Equal(("ACTIVE\nScore: 2\nClub Score: 2", "W W", 2), (challenge.status, challenge.history, challenge.currentLevel));
            await press("Reset");
            // Unlike the resets in drive, this one clears only the history: both scores stay at 2.
            Assert.Equal(("ACTIVE\nScore: 2\nClub Score: 2", ""), (challenge.status, challenge.history));
            await press("Open");

            Task press(string button, string? then = null) => pressOn(me, "ChallengeScreen", button, then);
        });
    }

    /// <summary>
    /// Taps a button under the screen's Controls, then, if one is given, a second path that is
    /// taken as it stands, such as Intro/Start. It returns only when the screen is shown again, so
    /// calls can follow one another.
    /// </summary>
    private static async Task pressOn(EventPlayer me, string screen, string button, string? then)
    {
        await me.game.tap($"{screen}/Controls/{button}");
        await me.game.seconds(1);
        if (then != null)
            await me.game.tap(then);
        await me.comeToRest();
        await me.game.shown(screen);
    }

    /// <summary>
    /// Turns types into event names by lowering the first letter, so DesignersCup becomes
    /// designersCup. Seahorse needs its own case, as its name has a capital H inside: seaHorse.
    /// </summary>
    private static void play(GameEventType[] events, Func<EventPlayer, Task> story) =>
        play([.. events.Select(static type => type == Seahorse ? "seaHorse" : char.ToLowerInvariant($"{type}"[0]) + $"{type}"[1..])],
            story);

    /// <summary>
    /// The file is replaced before the sitting starts, and the life is disposed of when the story
    /// ends or throws.
    /// </summary>
    private static void play(string[] events, Func<EventPlayer, Task> story)
    {
        using var life = new EventLife(events);
        life.replace("../velmora.json", TESTER);
        life.sit(story);
    }

    /// <summary>
    /// Takes one event through a win, a loss, a reset, a new start and its popup, comparing the
    /// status with _reports. The panel has to be open and the outcome still set to win, because the
    /// first Submit relies on it.
    /// </summary>
    private static async Task drive(EventPlayer me, GameEventType type)
    {
        var (game, screen, controls) = (me.game, screenOf(type), tabOf(type) + "Screen/Controls/");
        await game.tap(tabOf(type) + "Tab");
        await press("Submit");
        me.picture($"event-{type}");
        Assert.Contains(_reports[type].won, screen.status);
        Assert.StartsWith("W", screen.history);
        // Turns the outcome to a loss and sends it. Score events keep their score, while
        // BirdieBounty falls from Place: 1 to Place: 0.
        await press("Outcome/Win", "Submit");
        Assert.Contains(_reports[type].lost, screen.status);
        Assert.EndsWith("L", screen.history);
        await press("Reset");
        // After a reset these two have to be joined again through their intro; StarRush gets there
        // through Open, and the others need no further tap.
        if (type is Seahorse or IslandQuest)
            await press("Join", "/Intro/Start");
        if (type == StarRush)
            await press("Open", "/Intro/Start");
        Assert.Contains(_reports[type].again, screen.status);
        Assert.Empty(screen.history);
        // Tapped without press, which would wait for the panel to return before the popup could be
        // seen.
        await game.tap(controls + "Open");
        await game.until(static () => EventStage.popups.isAnyPopupActive(), "the popup");
        // With no buttons this only waits for the popup to go and the panel to return, ready for
        // the next event.
        await press();

        // A leading slash marks a path outside the controls: /Intro/Start taps Intro/Start, while
        // Submit taps, for the cup, CupScreen/Controls/Submit.
        async Task press(params string[] buttons)
        {
            foreach (var button in buttons)
            {
                await game.tap(button[0] == '/' ? button[1..] : controls + button);
                await game.seconds(1);
            }
            await me.comeToRest();
            // Rest alone is not enough: the screen must take input again and the panel must be
            // active, or the next tap would miss.
            await game.until(() => screen.interactable && EventDebugPanel.find()!.sceneObject.isActive, "the panel");
        }
    }

    /// <summary>
    /// The names without the debug. prefix, which the caller adds. Two events have commands of
    /// their own; the rest follow the type's name.
    /// </summary>
    private static string commandOf(GameEventType type) => type switch
    {
        BirdieBounty => "clearEarlyBird",
        StarRush => "clearStarRushEvent",
        _ => $"reset{type}",
    };

    /// <summary>
    /// Any type without an arm gets the stars' screen, so a new event needs its own arm here.
    /// </summary>
    private static BaseEventDebugContext screenOf(GameEventType type) =>
        GameSession.getModel().getContext<BaseEventDebugContext>(type switch
        {
            BirdieBounty => BirdFeederDebugContext.NAME,
            DesignersCup => DesignersCupDebugContext.NAME,
            IslandQuest => IslandQuestDebugContext.NAME,
            KittyRise => KittyRiseDebugContext.NAME,
            Seahorse => SeahorseDebugContext.NAME,
            StarRush => StarRushEventDebugContext.NAME,
            _ => StarsEventDebugContext.NAME,
        })!;

    /// <summary>
    /// The part shared by the names of an event's tab and screen: Cup gives CupTab and CupScreen.
    /// Seahorse falls through to its own name.
    /// </summary>
    private static string tabOf(GameEventType type) => type switch
    {
        BirdieBounty => "Birdie",
        DesignersCup => "Cup",
        IslandQuest => "Island",
        KittyRise => "Kitty",
        StarRush => "Rush",
        StarsEvent => "Stars",
        _ => type.ToString(),
    };
}
