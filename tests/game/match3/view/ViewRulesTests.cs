using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Borders;
using Velmora.Game.Match3.View.Layers;
using Velmora.Game.Match3.View.Messages;
using Velmora.Game.Match3.View.Swaps;
using Velmora.Tests.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.View.Layers.RoundBackgroundComponent.EdgeTypes;
using EdgeTypes = Velmora.Game.Match3.View.Layers.RoundBackgroundComponent.EdgeTypes;

namespace Velmora.Tests.Game.Match3.View;

public class ViewRulesTests
{
    [Theory]
    [InlineData(false, false, false,
        new[] { CENTER, BOTTOM_EDGE_OUTER, UPPER_EDGE_OUTER, LEFT_EDGE_OUTER, RIGHT_EDGE_OUTER, UPPER_RIGHT_OUTER_CORNER,
            UPPER_LEFT_OUTER_CORNER, BOTTOM_RIGHT_OUTER_CORNER, BOTTOM_LEFT_OUTER_CORNER })]
    [InlineData(true, false, false,
        new[] { CENTER, BOTTOM_EDGE_OUTER, UPPER_EDGE_OUTER, LEFT_EDGE_OUTER, RIGHT_EDGE_INNER, UPPER_LEFT_OUTER_CORNER,
            BOTTOM_LEFT_OUTER_CORNER, UPPER_RIGHT_OUTER_UP_SQUARE, BOTTOM_RIGHT_OUTER_BOTTOM_SQUARE })]
    [InlineData(true, true, false,
        new[] { CENTER, BOTTOM_EDGE_OUTER, UPPER_EDGE_INNER, LEFT_EDGE_OUTER, RIGHT_EDGE_INNER, UPPER_RIGHT_INNER_CORNER,
            BOTTOM_LEFT_OUTER_CORNER, UPPER_LEFT_OUTER_LEFT_SQUARE, BOTTOM_RIGHT_OUTER_BOTTOM_SQUARE })]
    [InlineData(true, true, true,
        new[] { CENTER, BOTTOM_EDGE_OUTER, UPPER_EDGE_INNER, LEFT_EDGE_OUTER, RIGHT_EDGE_INNER, UPPER_RIGHT_SQUARE,
            BOTTOM_LEFT_OUTER_CORNER, UPPER_LEFT_OUTER_LEFT_SQUARE, BOTTOM_RIGHT_OUTER_BOTTOM_SQUARE })]
    public void aSurfaceShowsThePiecesThatItsNeighboursAskFor(bool right, bool up, bool rightUp, EdgeTypes[] expected)
    {
        var data = new HasNeigbourData(true, false, up, false, right, rightUp, false, false, false);
        Assert.Equal(expected.Order(), Enum.GetValues<EdgeTypes>().Where(piece => RoundBackgroundComponent.isShown(piece, data)).Order());
    }

    [Fact]
    public void surfacesThatMeetAtACornerAreJoinedByTheUpperOneAlone()
    {
        var alone = HasNeigbourData.alone;
        Assert.Equal([UPPER_LEFT_BOTTOM_RIGHT_CONNECTION], addedBy(alone with { right_bottom = true }));
        Assert.Equal([BOTTOM_LEFT_UPPER_RIGHT_CONNECTION], addedBy(alone with { left_bottom = true }));
        Assert.Empty(addedBy(alone with { left_up = true, right_up = true }));

        IEnumerable<EdgeTypes> addedBy(HasNeigbourData data) =>
            Enum.GetValues<EdgeTypes>()
                .Where(piece => RoundBackgroundComponent.isShown(piece, data) && !RoundBackgroundComponent.isShown(piece, alone));
    }

    [Fact]
    public void theFrameBendsInwardsAroundADiagonalNeighbourAndOutwardsAtTheEnds() => GameDriver.play(_ =>
    {
        // Cells at (0, 0), (1, 0) and (0, 1), seen from the last.
        var model = FieldSketch.build("RB", "G ");
        var neighbours = model.getAllNeighbourCells(model.getCell((0, 1))!);
        var corners = bordersOf(LevelComplexity.HARD, false, false).cornersData;
        Assert.Equal(BorderCornerType.inner, BordersHelper.chooseShape(corners[BorderCornerPosition.rightUp], neighbours));
        Assert.Equal(BorderCornerType.outer, BordersHelper.chooseShape(corners[BorderCornerPosition.rightDown], neighbours));
        Assert.Equal(BorderCornerType.flat, BordersHelper.chooseShape(corners[BorderCornerPosition.leftUp], neighbours));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(LevelComplexity.EASY, false, false, "line-normal")]
    [InlineData(LevelComplexity.TOO_HARD, false, false, "line-superhard")]
    [InlineData(LevelComplexity.HARD, true, false, "line-oneshot")]
    [InlineData(LevelComplexity.HARD, false, true, "line-special")]
    [InlineData(LevelComplexity.HARD, true, true, "line")]
    public void eachKindOfLevelHasItsFrame(LevelComplexity complexity, bool isOneShot, bool isSpecial, string expected) =>
        GameDriver.play(_ =>
        {
            Assert.Equal(expected, bordersOf(complexity, isOneShot, isSpecial).getBorderSprite(BorderCornerType.line)!.name);
            return Task.CompletedTask;
        });

    [Fact]
    public void theFieldLiesInTheMiddleOfItsRoomHoweverItIsShaped() => GameDriver.play(_ =>
    {
        var model = FieldSketch.build("RB    ", "GR    ", "      ");
        var (position, scale) = place(new Rect(-4, -5, 10, 10));
        Assert.Equal(1.05f, scale);
        var middle = model.getAllCells().Aggregate(Vector3.Zero, static (sum, cell) => sum + cell.position / 4);
        Assert.True(Vector2.Distance(new Vector2(1, 0), position + new Vector2(middle.X, middle.Y) * scale) < 1e-4f);
        Assert.Equal(5 / 7f, place(new Rect(0, -5, 5, 10)).scale, 4);
        Assert.Equal(1.05f, place(new Rect(0, -5, -1, 10)).scale);
        return Task.CompletedTask;

        (Vector2 position, float scale) place(Rect room)
        {
            var root = new SceneObject().transform;
            var positioning = new LevelViewPositioning(room);
            positioning.calculateLevelViewCenterSizeScale(model, []);
            positioning.assignPositionAndScale(root);
            return (root.toWorld(Vector2.Zero), root.localScale.X);
        }
    });

    [Fact]
    public void arrivalsSoundHigherWhileTheyKeepComing()
    {
        var player = new GoalSoundPlayer();
        Assert.Equal([SoundKeys.GOAL_INCREMENTED1, null, SoundKeys.GOAL_INCREMENTED2, SoundKeys.GOAL_INCREMENTED3,
            SoundKeys.GOAL_INCREMENTED3, SoundKeys.GOAL_INCREMENTED1],
            new[] { 0, 0.1, 0.2, 0.4, 0.6, 1.4 }.Select(player.next));
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(4, 1)]
    [InlineData(11, 4)]
    [InlineData(12, 5)]
    public void longChainsArePraised(int matches, int group) => Assert.Equal(group, (int)ComboMessage.getCorrespondingComboGroup(matches));

    [Theory]
    [InlineData(BonusTypes.BOMB, BonusTypes.ROCKET_H, false)]
    [InlineData(BonusTypes.ROCKET_H, BonusTypes.BOMB, true)]
    [InlineData(BonusTypes.RAINBOW, BonusTypes.RAINBOW, false)]
    [InlineData(BonusTypes.RAINBOW, BonusTypes.GLIDER, true)]
    [InlineData(BonusTypes.BOMB, BonusTypes.GLIDER, false)]
    [InlineData(BonusTypes.GLIDER, BonusTypes.GLIDER, true)]
    public void theStrongerBonusPassesOverTheOther(BonusTypes moving, BonusTypes standing, bool isOnTop) =>
        Assert.Equal(isOnTop, CombineBonusesEffect.checkIncreaseOrderRules(moving, standing));

    private static BordersHelper bordersOf(LevelComplexity complexity, bool isOneShot, bool isSpecial)
    {
        var borders = new BordersHelper();
        borders.prepareAllNeededData(complexity, isOneShot, isSpecial);
        return borders;
    }
}
