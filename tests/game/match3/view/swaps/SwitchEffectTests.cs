using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Swaps;
using Xunit;
using static Velmora.Tests.Game.Match3.View.Effects.EffectStage;

namespace Velmora.Tests.Game.Match3.View.Swaps;

public class SwitchEffectTests
{
    [Fact]
    public void twoPiecesPassEachOtherWithTheMovedOneAbove() => play(async stage =>
    {
        var (left, right) = (stage.cell(3, 3), stage.cell(4, 3));
        var (moved, other) = (pieceOf(left), pieceOf(right));
        var effect = new SwitchEffect();
        var ends = 0;
        effect.show(left, right, () => ends++);
        await stage.driver.frames(7);
        Assert.Equal(-0.05f, shiftOf(left).Y, 0.005f);
        Assert.Equal(0.05f, shiftOf(right).Y, 0.005f);
        Assert.True(effect.isPlaying() && moved.sortingOrder > other.sortingOrder && moved.transform.localScale.X > 1.09f
            && other.transform.localScale.X < 0.91f);
        await stage.driver.frames(8);
        Assert.Equal((1, false, FieldOrder.PIECE), (ends, effect.isPlaying(), moved.sortingOrder));
        Assert.Equal((right.position, left.position), (moved.transform.localPosition, other.transform.localPosition));

        effect.show(left, null, () => ends++);
        Assert.Equal(2, ends);
    });

    [Fact]
    public void aSwapThatIsCutShortGivesTheOrderBackAndTellsNoEnd() => play(async stage =>
    {
        var moved = pieceOf(stage.cell(3, 3));
        var ends = 0;
        new SwitchBackEffect().show(stage.cell(3, 3), stage.cell(4, 3), () => ends++);
        await stage.driver.frames(5);
        moved.rest();
        await stage.driver.seconds(1);
        Assert.Equal((0, FieldOrder.PIECE), (ends, moved.sortingOrder));
    });

    [Fact]
    public void oneEffectSendsSeveralPairsThereAndBack() => play(async stage =>
    {
        (Cell from, Cell to)[] pairs = [(stage.cell(0, 0), stage.cell(0, 1)), (stage.cell(2, 1), stage.cell(2, 0)),
            (stage.cell(5, 5), stage.cell(4, 5))];
        var effect = new SwitchBackEffect();
        var ended = new List<Cell>();
        foreach (var (from, to) in pairs)
            effect.show(from, to, () => ended.Add(from));
        await stage.driver.frames(16);
        Assert.All(pairs,
            static pair => Assert.True(Vector3.Distance(pieceOf(pair.from).transform.localPosition, pair.to.position) < 0.01f));
        Assert.All(pairs, static pair => Assert.True(pieceOf(pair.to).sortingOrder > pieceOf(pair.from).sortingOrder));
        await stage.driver.frames(14);
        Assert.Equal(pairs.Select(static pair => pair.from), ended);
        Assert.All(stage.level.levelModel.getAllCells(), assertAtRest);
    });

    /// <summary>With the rules running, since it is they that decide which of the two pictures goes on as the pair.</summary>
    [Theory]
    [InlineData(BonusTypes.BOMB, BonusTypes.ROCKET_H)]
    [InlineData(BonusTypes.ROCKET_H, BonusTypes.BOMB)]
    [InlineData(BonusTypes.ROCKET_V, BonusTypes.GLIDER)]
    [InlineData(BonusTypes.RAINBOW, BonusTypes.RAINBOW)]
    public void twoBonusesBecomeOneWithoutAJumpInSize(BonusTypes moving, BonusTypes standing) => play(async stage =>
    {
        var (from, to) = (stage.put(3, 3, moving), stage.put(4, 3, standing));
        var pictures = new[] { pieceOf(from), pieceOf(to) };
        stage.runner.enabled = true;
        await stage.driver.seconds(1);
        stage.level.commandFlowController.switchEntities(from, to);
        for (var frame = 0; frame < 19; frame++, await stage.driver.frames())
            Assert.InRange(pictures.Where(static x => x.sceneObject.isActive).Max(static x => x.transform.localScale.X), 0.85f, 1.9f);
    });

    [Theory]
    [InlineData(BonusTypes.BOMB, BonusTypes.BOMB, 0)]
    [InlineData(BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, 100)]
    [InlineData(BonusTypes.BOMB, BonusTypes.ROCKET_V, -100)]
    public void ofAPairOnlyTwoBombsLieLevelAgain(BonusTypes moving, BonusTypes standing, int aboveBy) => play(async stage =>
    {
        var (from, to) = (stage.put(3, 3, moving), stage.put(4, 3, standing));
        new CombineBonusesEffect().show(from, to, null);
        await stage.driver.seconds(0.3f);
        Assert.Equal(aboveBy, pieceOf(from).sortingOrder - pieceOf(to).sortingOrder);
    });

    [Fact]
    public void aRefusedPieceWobblesAndOneOffItsPlaceOnlyReturns() => play(async stage =>
    {
        var cell = stage.cell(3, 3);
        var effect = new WrongSwitchEffect();
        foreach (var way in new GridPosition[] { (1, 0), (-1, 0), (0, -1), (0, 1) })
        {
            effect.show(cell, way);
            await stage.driver.frames(12);
            Assert.True(Vector3.Distance(new Vector3(way.x, -way.y, 0) * 0.1f, shiftOf(cell)) < 1e-3f);
            await stage.driver.frames(12);
            Assert.Equal(way.x > 0 ? 2.5f : -2.5f, pieceOf(cell).transform.angle, 0.01f);
            await stage.driver.frames(12);
            assertAtRest(cell);
        }
        effect.show(cell, (1, 0));
        await stage.driver.frames(20);
        effect.show(cell, (1, 0));
        await stage.driver.frames(12);
        assertAtRest(cell);
        Assert.False(Tween.isTweened(pieceOf(cell).transform));

        effect.show(cell, (0, 1));
        await stage.driver.frames(20);
        effect.hide();
        assertAtRest(cell);
    });

    [Fact]
    public void aSwipeOnAWhirlingRainbowDoesNotStopIt() => play(async stage =>
    {
        var cell = stage.put(3, 3, BonusTypes.RAINBOW);
        cell.blockCell(new CellBlockInitiatorInfo(cell), BlockPurpose.ALL);
        stage.bonuses.launchRainbow(cell, []);
        await stage.driver.seconds(0.5f);
        new WrongSwitchEffect().show(cell, (1, 0));
        await stage.driver.seconds(1);
        Assert.True(Math.Abs(pieceOf(cell).transform.angle) > 10);
    });

    [Theory]
    [InlineData(0, 39)]
    [InlineData(5, 0)]
    [InlineData(20, 20)]
    [InlineData(33, 0)]
    public void theGloveTellsItsEndUnlessItGoesWhileItFades(int destroyedInFrame, int endsInFrame) => play(async stage =>
    {
        var glove = Resources.load<SceneObject>("Prefabs/Effects/glove_switch_effect")!.copy();
        var piece = pieceOf(stage.cell(3, 3)).transform;
        var clock = stage.driver.world.clock;
        var start = clock.frame;
        var ends = new List<long>();
        glove.get<GloveSwitchEffect>()!.show(stage.cell(3, 3), stage.cell(4, 3), () => ends.Add(clock.frame - start));
        for (var frame = 1; frame < 60; frame++)
        {
            await stage.driver.frames();
            if (frame == 19 && !glove.isDestroyed)
                Assert.Equal((piece.position, 1), (glove.transform.position, glove.get<SpriteRenderer>()!.color.a));
            if (frame == destroyedInFrame)
                glove.destroy();
        }
        Assert.Equal(endsInFrame == 0 ? [] : [endsInFrame], ends);
    });

    private static void assertAtRest(Cell cell)
    {
        var piece = pieceOf(cell);
        Assert.True(shiftOf(cell).Length() < 1e-5f, $"the piece of {cell} is off by {shiftOf(cell)}");
        Assert.Equal((0, Vector3.One, FieldOrder.PIECE), (piece.transform.angle, piece.transform.localScale, piece.sortingOrder));
    }
}
