using System.Numerics;
using Newtonsoft.Json.Linq;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Events;
using Velmora.Game.Economy;
using Velmora.Game.Level;
using Velmora.Game.Level.Boosters;
using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Swaps;
using Velmora.Game.Settings;
using Xunit;
using static Velmora.Game.Match3.Boosters.InGameBoosterTypes;
using static Velmora.Tests.Desktop.BoosterGame;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class BoosterTests
{
    private const int ALL_OPEN = 29;

    private static int crystals => service<ICurrencyManager>().getCurrency(CurrencyTypes.CRYSTALS);

    private static bool isHeld => World.current.find<InGameBooserButtonsStateController>()!.isAnySelected;

    [Fact]
    public void eachBoosterIsUsedByTouchForOneOfTheStockAndNoMove() => play(null, async game =>
    {
        await enterWithBoosters(game);
        var moves = level.levelHistory.countOfMoves;
        foreach (var type in Enum.GetValues<InGameBoosterTypes>())
            for (var use = 1; use <= 2; use++)
            {
                var (cell, partner) = findPair();
                var piece = cell.entity!;
                var wasHit = false;
                level.levelModel.onCellDamaged += (hit, _) => wasHit |= hit == cell;
                await game.tap(buttonOf(type));
                if (type == GLOVE && use == 1)
                    await game.drag(viewOf(cell), viewOf(partner), 1);
                else
                    await game.tap(viewOf(cell));
                if (type == GLOVE && use == 2)
                    await game.tap(viewOf(partner));
                // Nothing else is picked up while it works.
                await game.tap(game.placeOf(game.find(buttonOf(HAMMER))));
                Assert.False(isHeld);
                await game.until(() => (type == GLOVE ? partner.entity == piece : wasHit) && countOf(type) == 3 - use, $"{type} to act", 4);
                await game.frames(5);
                await rest(game);
            }
        Assert.Equal([1, 1, 1, 1], player.inGameBoosters.getBoostersInventory().Values);
        Assert.Equal(moves, level.levelHistory.countOfMoves);
        await swipe(game);
        Assert.Equal(moves - 1, level.levelHistory.countOfMoves);
    });

    [Fact]
    public void aHeldBoosterKeepsSwapsOffTheFieldUntilItIsPutBack() => play(null, async game =>
    {
        await enterWithBoosters(game);
        var moves = level.levelHistory.countOfMoves;
        await game.tap(buttonOf(HAMMER));
        await swipe(game);
        await game.tap(new System.Numerics.Vector2(20, 20));
        Assert.Equal((true, moves), (isHeld, level.levelHistory.countOfMoves));
        await game.tap(buttonOf(TRAIN));
        Assert.False(isHeld);
        await game.tap(buttonOf(HAMMER));
        await game.press(Key.Escape);
        Assert.Equal((false, false), (isHeld, game.find<SettingsPanel>().get<Image>()!.enabled));

        swap();
        await game.seconds(0.3f);
        await game.tap(buttonOf(TRAIN));
        Assert.True(isHeld);
        await game.tap(viewOf(level.levelModel.getAllCells()[20]));
        Assert.False(isHeld);
        await game.seconds(3);
        Assert.Equal([3, 3, 3, 3], player.inGameBoosters.getBoostersInventory().Values);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aGloveOnTwoPiecesOfOneColourPlaysThereAndBackAndIsNotSpent(bool swipes) => play(null, async game =>
    {
        await enterWithBoosters(game);
        var (cell, partner) = findPair();
        partner.entity!.subtype = cell.entity!.subtype;
        var (piece, view) = (cell.entity, viewOf(cell).transform);
        var place = pieceAt(cell);
        await game.tap(buttonOf(GLOVE));
        if (swipes)
            await game.drag(view.sceneObject, viewOf(partner));
        else
        {
            await game.tap(view.sceneObject);
            await game.tap(viewOf(partner));
        }
        await game.until(() => Vector3.Distance(pieceAt(cell), place) > 0.5f, "the piece to move", 1);
        await game.seconds(1);
        Assert.Equal((piece, place), (cell.entity, pieceAt(cell)));
        Assert.Equal((false, 3), (isHeld, player.inGameBoosters.getOverallCountByType(GLOVE)));
    });

    [Fact]
    public void aBoosterThatIsAimedAtWhatItCannotMoveOrBreakStaysInTheHand() => play(null, async game =>
    {
        await enterWithBoosters(game);
        var (cell, _) = findPair();
        var farOff = level.levelModel.getAllCells()
            .Last(other => other.hasGem() && !other.isNonDiagonalNeighboarOf(cell) && !UseGloveCommand.areAlike(cell, other));
        await game.tap(buttonOf(GLOVE));
        await game.tap(viewOf(cell));
        await game.tap(viewOf(farOff));
        Assert.True(isHeld);
        await game.tap(buttonOf(GLOVE));

        level.entityPool.modifyEntity(cell.entity!, EntityTypes.KEY, 0);
        await game.tap(buttonOf(HAMMER));
        await game.tap(viewOf(cell));
        await game.seconds(1.5f);
        Assert.True(isHeld);

        cell.entity = null;
        cell.addModifier(new CellModifier { type = (int)CellModifierTypes.FLOWER_BOX, hp = 1 });
        await game.tap(viewOf(cell));
        await game.seconds(1.5f);
        Assert.True(isHeld);
        Assert.Equal([3, 3, 3, 3], player.inGameBoosters.getBoostersInventory().Values);
    });

    [Fact]
    public void aBonusLevelTakesNoBoosterThatCostsSomething() => play(null, async game =>
    {
        service<IConfigProvider>().getConfig<BonusLevelsConfig>().levels.Add(new() { level = ALL_OPEN });
        player.preGameBoosters.addBoostersByType(PreGameBoosterTypes.BOMB, 1);
        player.preGameBoosters.changeBoosterState((int)PreGameBoosterTypes.BOMB, true);
        service<IUnlimitedBoostersManager>().setUnlimitedFor(PreGameBoosterTypes.RAINBOW, 600, false);
        await enter(game, ALL_OPEN);
        Assert.Equal([BonusTypes.RAINBOW], level.levelModel.getAllCells()
            .Where(static cell => cell.hasBonus()).Select(static cell => cell.entity!.bonusType));
        Assert.Equal(1, player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.BOMB));
    });

    [Fact]
    public void whoLeavesInTheMiddleOfABoosterKeepsItAndFindsTheNextLevelFree() => play(null, async game =>
    {
        await enterWithBoosters(game);
        foreach (var type in Enum.GetValues<InGameBoosterTypes>())
        {
            var (cell, partner) = findPair();
            await game.tap(buttonOf(type));
            await game.tap(viewOf(cell));
            if (type == GLOVE)
                await game.tap(viewOf(partner));
            await game.seconds(0.1f);
            game.find<GameManager>().exitLevel();
            await game.gone("LevelView");
            await enter(game, ALL_OPEN);
            await game.seconds(2);
            Assert.False(level.didPlayerMakeFirstMove);
            Assert.Null(game.world.find<GloveSwitchEffect>(includeInactive: false));
            Assert.Null(game.world.find<InGameBoosterInstance>());
        }
        Assert.Equal([3, 3, 3, 3], player.inGameBoosters.getBoostersInventory().Values);
        await swipe(game);
        Assert.True(level.didPlayerMakeFirstMove);
    });

    [Fact]
    public void aBoosterBoughtInALevelIsPaidOnceAndLiesInTheHand() => play(null, async game =>
    {
        await enter(game, ALL_OPEN);
        await game.tap(buttonOf(HAMMER));
        await game.seconds(0.5f);
        var buy = game.placeOf(game.find("BuyInGameBoosterPopup/Panel/Body/Buy"));
        service<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 100);
        await game.tap(buy);
        await game.tap(buy);
        await game.gone("BuyInGameBoosterPopup");
        Assert.Equal((3, 220, true), (countOf(HAMMER), crystals, isHeld));

        await game.tap(buttonOf(HAMMER));
        await game.tap(buttonOf(TRAIN));
        await game.seconds(0.5f);
        await game.tap(buy);
        await game.shown("ShopPopup");
        await game.seconds(1);
        await game.press(Key.Escape);
        await game.gone("ShopPopup");
        Assert.Equal((0, 220, false), (countOf(TRAIN), crystals, isHeld));
        await swipe(game);
        Assert.True(level.didPlayerMakeFirstMove);
    });

    /// <summary>A booster and the way out can be touched in one moment.</summary>
    [Fact]
    public void aBoosterIsNoLongerOfferedToWhoeverHasLeftTheLevel() => play(null, async game =>
    {
        await enter(game, ALL_OPEN);
        await game.tap(buttonOf(HAMMER));
        game.find<GameManager>().exitLevel();
        await game.gone("LevelView");
        await game.gone("BuyInGameBoosterPopup", 1);
        await game.tap("RoomHud/Play/Body");
    });

    [Fact]
    public void boostersAreBoughtAndChosenBeforeALevelAndAgainAfterALoss() => play(null, async game =>
    {
        var stock = player.preGameBoosters;
        stock.addBoostersByType(PreGameBoosterTypes.RAINBOW, 1);
        service<IUnlimitedBoostersManager>().setUnlimitedFor(PreGameBoosterTypes.TWO_GLIDERS, 5400, false);
        goTo(ALL_OPEN);
        await openStartPopup(game);
        Assert.Matches("^<size=20>01:(29:5.|30:00)</size>$", game.find("Glider/Unlimited/Time").get<Label>()!.text);
        await game.tap("BoosterRow/Rainbow");
        await buy(game, "Rocket");
        await game.shown("StartLevelPopup");
        await game.shown("Rocket/Check");
        await game.shown("Rainbow/Check");
        await startLevel(game);
        Assert.Equal([2, 0, 0, 0], stock.getBoostersInventory().Values);
        Assert.Equal((3, 180), (level.levelModel.getAllCells().Count(cell => cell.hasBonus()), crystals));

        level.levelLost();
        await game.shown("FailLevelPopup");
        await game.seconds(0.7f);
        await game.tap("BoosterRow/Rocket");
        await buy(game, "Bomb");
        Assert.Null(game.world.find("StartLevelPopup"));
        await game.tap("TryAgain");
        await game.gone("FailLevelPopup");
        await game.gone("SceneTransitionScreen");
        await game.until(static () => level.isFullyGenerated, "the field");
        Assert.Equal([2, 2, 0, 0], stock.getBoostersInventory().Values);

        level.levelLost();
        await game.shown("FailLevelPopup");
        await game.seconds(0.7f);
        await game.tap("FailLevelPopup/Panel/Close");
        await game.gone("FailLevelPopup");
        Assert.Equal([PreGameBoosterTypes.TWO_GLIDERS], Enum.GetValues<PreGameBoosterTypes>().Where(type => stock.isEnabled((int)type)));
    });

    [Fact]
    public void aChoiceIsAskedForOnlyWhereABoosterIsOpen() => play(null, async game =>
    {
        var first = Enum.GetValues<PreGameBoosterTypes>().Min(service<IBoosterLocker>().getFirstLevel);
        Assert.True(first > 2);
        for (var number = 2; number <= first; number++)
        {
            goTo(number);
            await openStartPopup(game);
            expectChoice(number == first);
            await game.press(Key.Escape);
            await game.gone("StartLevelPopup");
        }
        foreach (var number in (int[])[first - 1, first])
        {
            await enter(game, number);
            level.levelLost();
            await game.shown("FailLevelPopup");
            await game.seconds(0.7f);
            expectChoice(number == first);
            await game.tap("FailLevelPopup/Panel/Close");
            await game.gone("FailLevelPopup");
            await game.gone("LevelView");
        }

        void expectChoice(bool isOffered)
        {
            var row = game.find("BoosterRow");
            Assert.Equal((isOffered, isOffered), (row.child("Heading")!.isActive,
                row.getAllInChildren<StartLevelBooster>().Exists(static one => !one.sceneObject.child("Locked")!.isActive)));
        }
    });

    [Theory]
    [InlineData(false), InlineData(true)]
    public void aBoosterFromTheStartComesBackToWhoeverLeavesBeforeTheFirstMove(bool hasMoved) => play(null, async game =>
    {
        player.preGameBoosters.addBoostersByType(PreGameBoosterTypes.RAINBOW, 1);
        goTo(ALL_OPEN);
        await openStartPopup(game);
        await game.tap("BoosterRow/Rainbow");
        await startLevel(game);
        await rest(game);
        Assert.Equal(0, player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.RAINBOW));

        var exits = 0;
        service<IEventManager>().addListener(GameSceneEvents.LevelExit, () => { exits++; });
        if (hasMoved)
            await swipe(game);
        await leave(game);
        if (hasMoved)
            await game.tap("ExitLevelPopup/Panel/Body/Leave");
        await game.gone("LevelView");
        Assert.Equal(hasMoved ? 0 : 1, player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.RAINBOW));
        // By that the events know that it was no loss.
        Assert.Equal(hasMoved ? 0 : 1, exits);
    });

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 1)]
    public void aBoosterComesBackOnceFromALevelThatMaintenanceEnds(bool hasMoved, bool isElsewhere, int left) => play(null, async game =>
    {
        player.preGameBoosters.addBoostersByType(PreGameBoosterTypes.RAINBOW, 1);
        goTo(ALL_OPEN);
        await openStartPopup(game);
        await game.tap("BoosterRow/Rainbow");
        await startLevel(game);
        await rest(game);
        if (hasMoved)
            await swipe(game);
        // A copy from elsewhere has it back already.
        if (isElsewhere)
            service<IPlayerPersistenceManager>().setPlayerData(player.createCopy());
        DesktopGame.server!.push("maintenance", new JObject { ["data"] = new JObject { ["isActive"] = true, ["message"] = "Back soon" } });
        await game.shown("MaintenanceScreen");
        Assert.Equal(left, player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.RAINBOW));
    });

    /// <summary>The scene goes while the level is built in it, or just before.</summary>
    [Theory]
    [InlineData(5, true), InlineData(20, true), InlineData(29, true), InlineData(20, false)]
    public void maintenanceAlsoEndsALevelThatOnlyBegins(int frames, bool isFirst) => play(null, async game =>
    {
        player.preGameBoosters.addBoostersByType(PreGameBoosterTypes.RAINBOW, 1);
        goTo(ALL_OPEN);
        if (!isFirst)
        {
            await enterLevel(game);
            await leave(game);
            await game.gone("LevelView");
        }
        await openStartPopup(game);
        await game.tap("BoosterRow/Rainbow");
        await game.tap("StartLevel");
        await game.frames(frames);
        DesktopGame.server!.push("maintenance", new JObject { ["data"] = new JObject { ["isActive"] = true, ["message"] = "Back soon" } });
        await game.shown("MaintenanceScreen");
        await game.seconds(2);
        Assert.Equal(1, player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.RAINBOW));
    });

    [Fact]
    public void aBoosterFromTheStartOutlastsAWindowThatIsClosedBeforeTheFirstMove()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-test-").FullName;
        play(folder, async game =>
        {
            player.preGameBoosters.addBoostersByType(PreGameBoosterTypes.RAINBOW, 1);
            goTo(ALL_OPEN);
            await openStartPopup(game);
            await game.tap("BoosterRow/Rainbow");
            await startLevel(game);
            await rest(game);
            Assert.Equal(0, player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.RAINBOW));
        });
        play(folder, static _ =>
        {
            Assert.Equal(1, player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.RAINBOW));
            return Task.CompletedTask;
        });
        Directory.Delete(folder, true);
    }

    private static async Task buy(GameDriver game, string booster)
    {
        await game.tap("BoosterRow/" + booster);
        await game.seconds(0.5f);
        await game.tap("BuyBoosterPopup/Panel/Body/Buy");
        await game.gone("BuyBoosterPopup");
        await game.seconds(0.5f);
    }

    private static Vector3 pieceAt(Cell cell) => ((Component)cell.entity!.viewComponent!).transform.position;

    private static async Task enterWithBoosters(GameDriver game)
    {
        foreach (var type in Enum.GetValues<InGameBoosterTypes>())
            player.inGameBoosters.setCount((int)type, 3);
        await enter(game, ALL_OPEN);
    }

    private static (Cell cell, Cell partner) findPair() =>
        (from cell in level.levelModel.getAllCells()
         from partner in level.levelModel.getNeighborCells(cell.positionInModel, true, false)
         where cell.hasGem() && !cell.isBlockByCellModifier() && UseGloveCommand.isPossibleToMoveByGlove(cell, partner)
             && !UseGloveCommand.areAlike(cell, partner)
         select (cell, partner)).First();
}
