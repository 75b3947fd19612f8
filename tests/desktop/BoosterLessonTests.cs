using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Level;
using Velmora.Game.Level.Boosters;
using Velmora.Game.Level.Panels;
using Velmora.Game.Level.Scene;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Level.Tutorial.Prelevel;
using Velmora.Game.Level.Tutorial.Steps;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Api;
using Velmora.Tools.Reliability;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class BoosterLessonTests
{
    private static ITutorialStep? step => World.current.find<TutorialManager>(includeInactive: true)!.getCurrentTutorialStep();

    [Fact]
    public void fromLevel6To29EveryBoosterIsGivenTaughtAndUsed() => play(null, async game =>
    {
        List<(int, string)> taught = [];
        goTo(6);
        for (var number = 6; number <= 29; number++)
        {
            await openStartPopup(game);
            Assert.Equal(number, player.currentLevel);
            if (game.world.find("MapLesson") != null)
            {
                await game.tap(game.placeOf(game.find("PointingHand")));
                await game.gone("MapLesson", 0.1f);
                taught.Add((number, Enum.GetValues<PreGameBoosterTypes>()
                    .Single(type => player.preGameBoosters.isEnabled((int)type)).ToString()));
            }
            await startLevel(game);
            void onUsed(InGameBoosterTypes type) => taught.Add((number, type.ToString()));
            level.checkInGameBoosterTutorialStep += onUsed;
            await finishLessons(game);
            level.checkInGameBoosterTutorialStep -= onUsed;
            Assert.All([.. player.inGameBoosters.getBoostersInventory().Values, .. player.preGameBoosters.getBoostersInventory().Values],
                count => Assert.Equal(0, count));
            await rest(game);
            await goOnToNextLevel(game);
        }
        Assert.Equal([(8, "HAMMER"), (13, "GLOVE"), (17, "TWO_GLIDERS"), (20, "ROCKET"), (22, "TRAIN"), (24, "BOMB"), (26, "FIREWORKS"),
            (28, "RAINBOW")], taught);
    }, withLessons: true);

    [Fact]
    public void aLessonOutlastsMissesAndARefusedGlove() => play(null, async game =>
    {
        await enter(game, 13);
        await game.shown("TutorialPopup");
        await game.seconds(0.3f);
        await Pupil.followTheHand(game);
        await game.until(static () => step is InGameBoosterSelectTutorialStep && World.current.find("GloveLight") != null,
            "the glove's lesson");
        var moves = level.levelHistory.countOfMoves;
        await swipe(game);
        await game.tap(game.placeOf(game.find("Booster1")));
        await Pupil.doAsTold(game, step!);
        await game.seconds(0.5f);

        var lesson = Assert.IsType<InGameBoosterUseTutorialStep>(step);
        var (cell, destination) = lesson.findUse()!.Value;
        await game.tap(game.find("Cell_0_3"));
        await game.drag(game.find("Cell_0_3"), game.find("Cell_0_4"));
        await game.tap(game.placeOf(game.find("Booster2")));
        var other = (destination!.entity!.type, destination.entity.subtype);
        (destination.entity.type, destination.entity.subtype) = (cell.entity!.type, cell.entity.subtype);
        await game.drag(viewOf(cell), viewOf(destination));
        (destination.entity.type, destination.entity.subtype) = other;
        await game.seconds(1);
        Assert.Equal((lesson, 1, moves), (step, countOf(InGameBoosterTypes.GLOVE), level.levelHistory.countOfMoves));
        await game.shown("TutorialPopup", 0.1f);

        await game.tap(viewOf(cell));
        await game.tap(viewOf(destination));
        await game.until(static () => step == null, "the end of the lesson", 3);
        Assert.Equal(0, countOf(InGameBoosterTypes.GLOVE));
    }, withLessons: true);

    [Fact]
    public void aLessonWaitsForWhomeverLooksAtAnOfferBetweenTwoSteps() => play(null, async game =>
    {
        await enter(game, 13);
        await game.shown("TutorialPopup");
        await game.seconds(0.3f);
        await Pupil.followTheHand(game);
        await game.gone("TutorialPopup");
        await game.tap(game.placeOf(game.find("Booster1")));
        await game.shown("BuyInGameBoosterPopup");
        await game.seconds(5);
        Assert.Null(game.world.find("TutorialPopup"));

        await game.tap("BuyInGameBoosterPopup/Panel/Close");
        await game.shown("TutorialPopup", 3);
        Assert.IsType<InGameBoosterSelectTutorialStep>(step);
    }, withLessons: true);

    [Fact]
    public void aBoosterThatWasPickedUpBeforeALessonIsPutBackForIt() => play(null, async game =>
    {
        player.inGameBoosters.addBoostersByType((int)InGameBoosterTypes.HAMMER, 1, true);
        goTo(21);
        game.find<GameManager>().playNextLevel();
        await game.until(static () => level.isFullyGenerated, "the field");
        await game.until(static () => level.canUseBooster, "the boosters");
        game.find(buttonOf(InGameBoosterTypes.HAMMER)).get<InGameBoosterButton>()!.clicked();
        await game.shown("TutorialPopup");
        await game.seconds(0.3f);
        await Pupil.followTheHand(game);
        await game.until(static () => step is not SwitchEntitiesStep, "the swap", 2);
        Assert.Equal(1, countOf(InGameBoosterTypes.HAMMER));
    }, withLessons: true);

    [Fact]
    public void aLessonLeavesOnlyItsOwnBoosterOpenAndItsEndNoLockedOne() => play(null, async game =>
    {
        await enter(game, 22);
        var panel = game.find<RightPanel>();
        var buttons = Enum.GetValues<InGameBoosterTypes>().Select(type => game.find(buttonOf(type)).get<Button>()!.enabled);

        panel.onTutorialStepStarted(new InGameBoosterSelectTutorialStep(null!, InGameBoosterTypes.TRAIN, null!));
        Assert.Equal([false, false, true, false], buttons);
        panel.onTutorialStepStarted(new InGameBoosterUseTutorialStep(null!, InGameBoosterTypes.TRAIN, []));
        Assert.Equal([false, false, false, false], buttons);
        panel.onTutorialStepEnded();
        Assert.Equal([true, true, true, false], buttons);
    });

    [Fact]
    public void aBoosterThatIsLockedOrChosenAlreadyIsNotTaught() => play(null, async game =>
    {
        service<IUnlimitedBoostersManager>().setUnlimitedFor(PreGameBoosterTypes.ROCKET, 600, false);
        service<IConfigProvider>().getConfig<FeatureUnlockConfig>().train = 40;
        goTo(20);
        await openStartPopup(game);
        Assert.Null(game.world.find("MapLesson"));
        await game.tap("StartLevelPopup/Panel/Close");
        await game.gone("StartLevelPopup");

        await enter(game, 22);
        await finishLessons(game);
        Assert.Equal(0, countOf(InGameBoosterTypes.TRAIN));
        await swipe(game);
        Assert.True(level.didPlayerMakeFirstMove);
    }, withLessons: true);

    /// <summary>Each new connection brings a login, which can put the server's copy in the place of the progress.</summary>
    [Fact]
    public void aLessonAndAChoiceOutlastANewConnection() => play(null, async game =>
    {
        async Task reconnect()
        {
            service<IClientServerAPI>().startAuth();
            await service<IClientServerAPI>().ensureAuthCompleteAsync();
            service<IPlayerPersistenceManager>().setPlayerData(player.createCopy());
            await game.frames(2);
        }

        goTo(20);
        await openStartPopup(game);
        var before = player;
        await reconnect();
        await reconnect();
        Assert.NotSame(before, player);
        await game.tap(game.placeOf(game.find("PointingHand")));
        await game.gone("MapLesson", 0.1f);

        await reconnect();
        await startLevel(game);
        Assert.Equal((0, 1), (player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.ROCKET),
            level.levelModel.getAllCells().Count(static cell => cell.hasBonus())));
    }, withLessons: true);

    /// <summary>On a slow line the login ends when the popup has long been there.</summary>
    [Fact]
    public void aLessonThatComesAfterItsPopupPointsAtTheBooster() => play(null, async game =>
    {
        goTo(20);
        await openStartPopup(game);
        game.find<StartLevelPopup>().setContentData();
        await game.frames(2);
        await game.tap(game.placeOf(game.find("PointingHand")));
        await game.gone("MapLesson", 0.1f);
    }, withLessons: true);

    [Fact]
    public void aConfiguredGiftFliesIntoItsPlaceOnceAndLeavesAChoiceAsItIs() => play(null, async game =>
    {
        service<IConfigProvider>().getConfig<PrelevelTutorialConfig>().steps =
        [
            new() { level = 25, boosterType = PreGameBoosterTypes.BOMB, description = "buyBomb" },
            new() { level = 27, boosterType = PreGameBoosterTypes.BOMB, description = "A second one" },
        ];
        foreach (var (number, text) in new[] { (25, "Bomb"), (25, null), (27, "A second one") })
        {
            goTo(number);
            await openStartPopup(game);
            Assert.Equal(text, game.world.find("GiftLesson")?.getInChildren<Label>()!.text);
            if (text != null)
                await game.tap("GiftLesson/Veil");
            await game.seconds(1.2f);
            Assert.Equal((1, true), (player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.BOMB),
                player.preGameBoosters.isEnabled((int)PreGameBoosterTypes.BOMB)));
            await game.tap("StartLevelPopup/Panel/Close");
            await game.gone("StartLevelPopup");
        }
    }, withLessons: true);

    /// <summary>Follows the lessons of the running level to their end.</summary>
    internal static async Task finishLessons(GameDriver game)
    {
        while (step is { } current)
        {
            await game.until(() => step != current || World.current.find("TutorialPopup") != null, "the lesson", 30);
            if (step != current)
                continue;
            await game.seconds(0.6f);
            await Pupil.doAsTold(game, current);
            await game.until(() => step != current, "the end of the step", 4);
        }
        await game.frames(2);
    }

    /// <summary>A whole win would take most of the test's time, and has tests of its own.</summary>
    private static async Task goOnToNextLevel(GameDriver game)
    {
        if (level.isWinPending)
        {
            await game.gone("LevelView", 90);
            return;
        }
        game.find<GameManager>().exitLevel();
        await game.gone("LevelView");
        goTo(player.currentLevel + 1);
    }
}
