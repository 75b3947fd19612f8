using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Cells;
using Velmora.Game.Match3.View.Effects;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3.View;

public class CellViewTests
{
    private readonly ShownField _field = new();

    [Fact]
    public void aPieceThatGoesLeavesAGlitterOfItsColourAndABonusNone()
    {
        _field.put((0, 0), EntityTypes.GEM, (int)GemColors.PINK);
        _field.put((1, 0), EntityTypes.BONUS, (int)BonusTypes.BOMB);
        _field.play(async driver =>
        {
            _field.cell((0, 0)).destroyEntity();
            _field.cell((1, 0)).destroyEntity();
            var glitter = driver.find("Cell_0_0").child("destroy_effect")!;
            await driver.seconds(0.3f);
            Assert.True(glitter.get<ParticleEffect>()!.particleCount > 0);
            Assert.Equal(GemScraps.lightOf(GemColors.PINK), glitter.get<ParticleEffect>()!.startColor);
            Assert.False(driver.find("Cell_1_0").child("destroy_effect")!.isActive);
            await driver.seconds(0.8f);
            Assert.False(glitter.isActive);
        });
    }

    [Fact]
    public void onlyAHoleOfOneCellIsShadedAndOnlyInItsLevel()
    {
        var field = new ShownField();
        var whole = field.description.gameField!;
        GridPosition[] holes = [(2, 2), (5, 2), (5, 3), (0, 5), (3, 7)];
        field.description.gameField = [.. whole.Where(cell => !holes.Contains(cell.gridPosition))];
        field.play(_ =>
        {
            Assert.Equal([(2, 1)], findCellsAboveShade());
            field.description.gameField = whole;
            field.level.startLevel();
            Assert.Empty(findCellsAboveShade());
            return Task.CompletedTask;
        });

        IEnumerable<GridPosition> findCellsAboveShade() => field.view.cells
            .Where(view => view.sceneObject.getAllInChildren<SpriteRenderer>().Exists(part => part.sceneObject.name == "hole_below"))
            .Select(view => view.cell.positionInModel);
    }

    [Fact]
    public void cellsAreUsedAgainWithNothingOfTheirLastLevel()
    {
        _field.at((2, 2)).setWall(Directions.LEFT, true);
        _field.at((2, 2)).setWall(Directions.UP, true);
        _field.play(async driver =>
        {
            var cells = driver.world.findAll<CellViewComponent>().ToHashSet();
            _field.cell((2, 2)).removeCellWall(false, false, true, false);
            await driver.seconds(0.3f);
            Assert.Equal(["wall_LEFT"], walls().Select(static wall => wall.name));
            _field.cell((2, 2)).removeCellWall(true, false, false, false);
            await driver.frames(3);

            _field.level.endLevel();
            Assert.Null(LevelView.current);
            Assert.Empty(driver.world.findAll<CellViewComponent>());

            _field.level.startLevel();
            await driver.seconds(0.3f);
            Assert.Same(_field.view.sceneObject, LevelView.current);
            Assert.Equal(cells, driver.world.findAll<CellViewComponent>(true).ToHashSet());
            Assert.Equal([("Cell_2_2", 1f), ("Cell_2_2", 1f)],
                walls().Select(static wall => (wall.transform.parent!.sceneObject.name, wall.color.a)));
            var touches = 0;
            _field.view.cellWasTouched += (cell, _) => touches += cell == _field.cell((4, 5)) ? 1 : 100;
            await driver.tap("Cell_4_5");
            Assert.Equal(1, touches);

            IEnumerable<SpriteRenderer> walls() =>
                driver.world.findAll<SpriteRenderer>().Where(static renderer => renderer.name.StartsWith("wall_"));
        });
    }

    [Fact]
    public void theLargestFieldStaysInTheWindowWithItsArrowsWhileTheWindowChanges()
    {
        var field = new ShownField(11, 9);
        field.description.LT = [LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 1)];
        field.put((0, 0), EntityTypes.INGREDIENT, 1);
        field.play(async driver =>
        {
            List<float> scales = [];
            foreach (var width in new[] { 2376, 1440, 1920 })
            {
                Screen.resize(width, 1080);
                await driver.frames(2);
                var seen = Camera.main!.worldRect;
                var frame = driver.world.findAll<SpriteRenderer>().Where(static renderer => renderer.name.StartsWith("Border")).ToList();
                Assert.All(frame, piece => Assert.True(piece.worldBounds.x > seen.x + 2.2f && piece.worldBounds.max.Y < seen.max.Y));
                // The tip of an arrow lies 0.15 below the middle of its picture.
                Assert.True(driver.world.findAll<SpriteRenderer>()
                    .First(static renderer => renderer.name == "arrow").transform.toWorld(new(0, -0.15f)).Y > seen.y);
                scales.Add(field.view.transform.localScale.X);
            }
            Assert.True(scales[0] > scales[2] - 1e-4f && scales[2] > scales[1] + 0.15f);
        });
    }
}
