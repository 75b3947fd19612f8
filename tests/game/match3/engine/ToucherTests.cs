using System.Numerics;
using Velmora.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3.Engine;

public class ToucherTests
{
    [Theory]
    [InlineData(30, 0, true, 0, 0)]
    [InlineData(31, 0, true, 1, 0)]
    [InlineData(-5, 4, false, -1, 0)]
    [InlineData(40, 40, true, 0, -1)]
    [InlineData(1, -9, false, 0, 1)]
    public void movementBecomesTapOrSwipe(float x, float y, bool forClick, int column, int row) =>
        Assert.Equal((column, row), Toucher.getNormalizedDirection(new Vector2(x, y), forClick));
}
