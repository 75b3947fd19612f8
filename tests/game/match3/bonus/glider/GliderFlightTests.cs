using System.Numerics;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Bonus.Glider;

public class GliderFlightTests
{
    /// <summary>Every flight there is on a field, also those of one cell and those along the axes.</summary>
    [Fact]
    public void flightLeadsFromCellToCellInAnArcAtItsSpeed()
    {
        var model = FieldSketch.build([.. Enumerable.Repeat(new string('R', 11), 9)]);
        foreach (var from in model.getAllCells())
            foreach (var target in model.getAllCells())
            {
                if (from == target)
                    continue;
                var flight = new GliderFlight(from, target, 1, DoubleBonusTypes.NONE);
                Assert.True(Vector2.Distance(place(from), flight.getPosition(0)) < 1e-3f, $"{from} to {target} sets out elsewhere");
                Assert.True(Vector2.Distance(place(target), flight.getPosition(1)) < 1e-3f, $"{from} to {target} ends elsewhere");

                var length = 0f;
                for (var i = 1; i <= 200; i++)
                    length += Vector2.Distance(flight.getPosition((i - 1) / 200f), flight.getPosition(i / 200f));
                Assert.Equal(length / AnimationParameters.GLIDER_FLIGHT_SPEED, flight.duration, 0.01f);
            }
    }

    [Theory]
    [InlineData(1, 1, 9, 1, -1)]
    [InlineData(1, 7, 9, 7, 1)]
    public void arcBulgesTowardsTheMiddleOfTheField(int x, int y, int toX, int toY, int side)
    {
        var model = FieldSketch.build([.. Enumerable.Repeat(new string('R', 11), 9)]);
        var flight = new GliderFlight(model.getCell(x, y)!, model.getCell(toX, toY)!, 1, DoubleBonusTypes.NONE);
        Assert.Equal(side, Math.Sign(flight.getPosition(0.5f).Y - flight.getPosition(0).Y));
    }

    [Theory]
    [InlineData(1, 2, 9, 2)]
    [InlineData(9, 4, 1, 4)]
    [InlineData(5, 8, 5, 0)]
    [InlineData(2, 7, 4, 1)]
    public void arcIsWideOnlyWhereNobodySeesAnyOfIt(int x, int y, int toX, int toY)
    {
        var model = FieldSketch.build([.. Enumerable.Repeat(new string('R', 11), 9)]);
        var (from, target) = (model.getCell(x, y)!, model.getCell(toX, toY)!);
        var middle = (place(from) + place(target)) / 2;
        Func<Vector2, bool>?[] screens = [static _ => false, seen => Vector2.Distance(seen, place(target)) < 0.1f, null];
        Assert.Equal([3, 1.5f, 1.5f], screens.Select(isOnScreen =>
            MathF.Round(
                Vector2.Distance(middle, new GliderFlight(from, target, 1, DoubleBonusTypes.NONE, isOnScreen).getPosition(0.5f)), 1)));
    }

    private static Vector2 place(Cell cell) => new(cell.position.X, cell.position.Y);
}
