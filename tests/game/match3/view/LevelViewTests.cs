using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Pieces;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3.View;

public class LevelViewTests
{
    [Fact]
    public void afterEachTurnEveryPieceIsSeenInItsCell() => play(async (driver, level) =>
    {
        for (var turn = 0; turn < 8; turn++)
        {
            var move = level.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations()[0];
            level.commandFlowController.switchEntities(level.levelModel.getCell(move.getSwitchPosition())!,
                level.levelModel.getCell(move.getSwitchDestinationPosition()));
            await rest(driver, level);
            assertPicturesFit(driver, level);
        }
    });

    [Fact]
    public void aSwipeOnTheScreenSwapsPieces() => play(async (driver, level) =>
    {
        var move = level.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations()[0];
        var (from, to) = (move.getSwitchPosition(), move.getSwitchDestinationPosition());
        var moves = level.levelHistory.countOfMoves;
        await driver.drag(driver.find($"Cell_{from.x}_{from.y}"), driver.find($"Cell_{to.x}_{to.y}"));
        await rest(driver, level);
        Assert.Equal(moves - 1, level.levelHistory.countOfMoves);
    });

    [Fact]
    public void aBlastPushesThePiecesAroundItAndLetsThemSpringBack() => play(async (driver, level) =>
    {
        var epicenter = level.levelModel.getCell((3, 3))!;
        level.bonusView!.shake(epicenter, [epicenter], ShakeTypes.JET);
        await driver.seconds(0.26f);
        Assert.InRange(shiftOf((4, 3)), 0.2f, 0.3f);
        Assert.InRange(shiftOf((2, 3)), -0.3f, -0.2f);
        Assert.Equal(0, shiftOf((5, 3)));
        await rest(driver, level);
        assertPicturesFit(driver, level);

        float shiftOf(GridPosition position)
        {
            var cell = level.levelModel.getCell(position)!;
            return ((EntityView)cell.entity!.viewComponent!).transform.localPosition.X - cell.position.X;
        }
    });

    [Fact]
    public void aWallBreaksWhereItStood() => play((driver, level) =>
    {
        var cell = level.levelModel.getCell((6, 1))!;
        cell.view!.onWallDestroyed(Directions.LEFT, true);
        var burst = driver.find("wall_vert_destroy_eff(Clone)").transform;
        Assert.True(Vector3.Distance(LevelView.viewOf(cell)!.transform.position, burst.position) < 1e-3f, $"it is at {burst.position}");
        return Task.CompletedTask;
    });

    [Fact]
    public void theNextLevelLeavesNothingOfTheLast() => play(async (driver, level) =>
    {
        var objects = count();
        for (var i = 0; i < 3; i++)
        {
            level.startLevel();
            await rest(driver, level);
            assertPicturesFit(driver, level);
        }
        Assert.InRange(count(), 1, objects + 20);

        int count() => driver.world.findAll<Drawable>(true).Count;
    });

    [Fact]
    public void aBonusThatIsMadeOutOfSightPopsUpOnceItHasItsPlace() => play(async (driver, level) =>
    {
        var cell = level.levelModel.getCell((3, 3))!;
        var piece = level.entityPool.createEntityWithoutPool(null, EntityTypes.BONUS, (int)BonusTypes.BOMB);
        var view = (EntityView)piece.viewComponent!;
        Assert.False(view.sceneObject.isActive);
        view.placeInCell(piece, cell);
        await driver.seconds(0.2f);
        Assert.True(view.isInAnimatorState("Appear"));

        // Told to rest and to appear in one breath, it does the latter.
        await driver.seconds(1);
        view.changeAnimatorState(piece, EntityAnimationTypes.RESET);
        view.changeAnimatorState(piece, EntityAnimationTypes.APPEAR);
        await driver.seconds(0.2f);
        Assert.True(view.isInAnimatorState("Appear"));
    });

    /// <summary>
    /// Each kind of element lies beside bonuses that hit it, with all that is seen of it; an error in the log fails the test.
    /// </summary>
    [Fact]
    public void everyElementCanBeHitToItsEnd()
    {
        CellModifierTypes[] large = [CellModifierTypes.BASKET, CellModifierTypes.BIRD_HOUSE, CellModifierTypes.CAT_BUSH,
            CellModifierTypes.SPECIAL_ITEM, CellModifierTypes.COLORED_WALL];
        var kinds = Enum.GetValues<CellModifierTypes>()
            .Where(type => type is not (CellModifierTypes.NONE or CellModifierTypes.WALL or CellModifierTypes.INITIAL_GENERATION_BLOCKER
                or CellModifierTypes.BOTTLE_V2_TS or CellModifierTypes.BIRD_HOUSE_TS
                or CellModifierTypes.PORTAL or CellModifierTypes.GENERATOR or CellModifierTypes.SPAWNER)).ToArray();
        for (var first = 0; first < kinds.Length; first += 4)
        {
            var description =
                LevelSketch.build(30, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], Enumerable.Repeat("........", 9).ToArray());
            for (var i = 0; i < 4 && first + i < kinds.Length; i++)
            {
                var place = (2 * i, large.Contains(kinds[first + i]) ? 5 : 6);
                description.gameField!.Single(cell => cell.gridPosition == place).modifiers =
                    [new Modifier { type = (int)kinds[first + i], hp = 3, color = GemColors.RED, size = new SimpleVectorInt(2, 2) }];
            }
            play(async (driver, level) =>
            {
                for (var turn = 0; turn < 6; turn++)
                {
                    foreach (var column in new[] { 0, 2, 5, 7 })
                        if (level.levelModel.getCell((column, 4)) is { entity: { } piece } cell && !cell.isBlockByCellModifier()
                            && piece.canShuffle())
                        {
                            level.entityPool.modifyEntity(piece, EntityTypes.BONUS,
                                (int)(turn % 2 == 0 ? BonusTypes.BOMB : BonusTypes.ROCKET_V));
                            level.commandFlowController.switchEntities(cell, null);
                        }
                    await rest(driver, level);
                    assertPicturesFit(driver, level);
                }
            }, description);
        }
    }

    private static void play(Func<GameDriver, LevelController, Task> story, LevelVO? description = null) => GameDriver.play(async driver =>
    {
        new SceneObject("Main Camera").add<Camera>();
        var view = Resources.load<SceneObject>("Prefabs/GameScene/LevelView")!.copy().get<LevelView>()!;
        description ??=
            LevelSketch.build(30, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], Enumerable.Repeat("........", 8).ToArray());
        var level = new LevelController(new LoneLevel(description), new Chance(5));
        new SceneObject("Runner").add<LevelRunner>().levelController = level;
        view.initializeView(level);
        level.startLevel();
        await rest(driver, level);
        await story(driver, level);
    });

    private static async Task rest(GameDriver driver, LevelController level)
    {
        await driver.seconds(0.5f);
        await driver.until(() => level.levelModel.isGameFieldStable(), "the field to rest", 60);
        await driver.seconds(1);
        level.hintManager.hideAllHints();
    }

    private static void assertPicturesFit(GameDriver driver, LevelController level)
    {
        var cells = Array.FindAll(level.levelModel.getAllCells(), static cell => cell.entity != null);
        foreach (var cell in cells)
        {
            var piece = Assert.IsType<EntityView>(cell.entity!.viewComponent);
            Assert.True(piece.sceneObject.isActive, $"{cell} is empty");
            Assert.True(Vector3.Distance(cell.position, piece.transform.localPosition) < 1e-3f,
                $"the piece of {cell} is at {piece.transform.localPosition}");
            Assert.Equal(Vector3.One, piece.transform.localScale);
            Assert.Equal(0, piece.renderer.cutoffHeight);
            Assert.Same(EntityPictures.find(cell.entity!), piece.renderer.sprite);
        }
        Assert.Equal(cells.Length, driver.world.findAll<EntityView>().Count);
    }
}
