using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.BirdHouses;
using Velmora.Game.Match3.View.ColoredWalls;
using Velmora.Game.Match3.View.Effects;
using Velmora.Tests.Game.Match3.Elements;
using Velmora.Tools.Levels;
using Velmora.Tools.Playtest;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.View;

/// <summary>What elements set off, with their pictures.</summary>
public class ElementShowTests
{
    private static LevelController show(out LevelView view, string settings, params string[] rows)
    {
        var level = new LevelController(new LoneLevel(DrawnLevel.describe(settings, rows)), new Chance(3));
        view = FieldStage.show(level);
        level.startLevel();
        return level;
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.7f)]
    public void aLevelThatIsLeftWhileEverythingFliesLeavesNothingInTheNext(float seconds) => GameDriver.play(async game =>
    {
        var level = show(out var view, "", "h R H . LR(b,v) F(2) . D", "C . . . . . . .", ". . . . . . . .", ". . . . . . . .",
            ". O . W . . ZR1(2x1) .");
        await game.seconds(0.5f);
        level.levelModel.getCell(0, 2)!.destroyEntity();
        level.commandFlowController.activateBonus(level.levelModel.getCell(0, 0)!);
        await game.seconds(seconds);
        Assert.NotNull(game.world.find<BirdHouseFlyItem>());

        level.startLevel();
        var start = LevelDrawing.drawField(level.levelModel);
        await game.frames();

        Assert.Equal([null, null, null],
            (object?[])[game.world.find<BirdHouseFlyItem>(), game.world.find<WallFlyItem>(), game.world.find<TrailEffect>()]);
        level.hintManager.setHintEnabled(false);
        await game.seconds(3);
        Assert.Equal(start, LevelDrawing.drawField(level.levelModel));
        Assert.Null(FieldPictures.findFault(view));
    });

    [Fact]
    public void aPieShowsTheSlicesThatAreLeftAndTheCountersTheirNumbers() => GameDriver.play(async game =>
    {
        var model = show(out _, "colors 4", "Q D12 ZR12(1x1) R h").levelModel;
        model.getCell(0, 0)!.tryToDamage(GemColors.YELLOW, EntityExplosionTypes.COMBINATION, true);
        model.getCell(1, 0)!.tryToDamage(GemColors.YELLOW, EntityExplosionTypes.COMBINATION, true);
        model.getCell(3, 0)!.destroyEntity();
        Assert.Equal(("11", "12"), (numberOn(1, BOMB_PIE), numberOn(2, COLORED_WALL)));

        await game.seconds(0.5f);

        Assert.Equal(["plate", "slice_1", "slice_3", "slice_4"],
            pictureOf(0, PIE).getAllInChildren<SpriteRenderer>().Select(part => part.sceneObject.name));
        Assert.Equal("11", numberOn(2, COLORED_WALL));

        SceneObject pictureOf(int x, CellModifierTypes type) =>
            ((Component)model.getCell(x, 0)!.getModifierByType(type)!.modifierView!).sceneObject;
        string numberOn(int x, CellModifierTypes type) => pictureOf(x, type).getInChildren<Label>()!.text;
    });
}
