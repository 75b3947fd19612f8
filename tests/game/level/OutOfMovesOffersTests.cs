using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Level.Moves;
using Xunit;

namespace Velmora.Tests.Game.Level;

public sealed class OutOfMovesOffersTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void oneSwipeBringsOneOfferAndTheRowStopsAtItsEnds()
    {
        var row = new SceneObject("Row").transform;
        var offers = new OutOfMovesOffersMoveController();
        var arrived = 0;
        // The second comes while the row still slides.
        foreach (var (direction, frames, expected) in new[] { (1, 1, 0), (-1, 10, 1), (-1, 60, 1), (-1, 60, 2), (-1, 60, 2), (1, 60, 1) })
        {
            offers.Move(row, direction, 3, () => arrived++);
            for (var i = 0; i < frames; i++)
                _world.frame();
            Assert.Equal(expected, offers.CurerntIndex);
        }
        Assert.Equal((3, -1580), (arrived, row.anchoredPosition.X));
    }

    [Theory]
    [InlineData(300, 200, 0.2f, -1)]
    [InlineData(200, 300, 0.2f, 1)]
    [InlineData(300, 260, 0.2f, 0)]
    [InlineData(300, 200, 0.5f, 0)]
    public void onlyALongSwipeAtTheFootOfTheScreenCounts(int from, int to, float height, int expected)
    {
        var heard = 0;
        new SceneObject("Offers").add<OutOfMovesOffersSwipeController>().OnSwiped += direction => heard += direction;
        foreach (var (kind, x) in new[] { (InputKind.FingerDown, from), (InputKind.FingerUp, to) })
        {
            RawInput.current.add(new InputEvent(kind, 0, new Vector2(x, height * Screen.height)));
            _world.frame();
        }
        Assert.Equal(expected, heard);
    }
}
