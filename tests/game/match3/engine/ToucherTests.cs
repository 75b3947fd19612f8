/*
 * Checks how movement of the pointer over a cell becomes a direction, with (0, 0) for a tap. The
 * constructor puts one cell with a collider and a Toucher on the stage, and what it reports
 * gathers in _told. The window tests press, move and release through the stage.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Engine.Ui;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Engine;

public sealed class ToucherTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    private readonly List<GridPosition> _told = [];

    public ToucherTests()
    {
        var cell = new SceneObject("Cell");
        cell.add<BoxCollider>().size = Vector2.One;
        var toucher = cell.add<Toucher>();
        toucher.cell = FieldSketch.build("R").getCell(0, 0);
        toucher.touchEvent += (_, direction) => _told.Add(direction);
    }

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(30, 0, true, 0, 0)]
    [InlineData(31, 0, true, 1, 0)]
    [InlineData(-5, 4, false, -1, 0)]
    [InlineData(40, 40, true, 0, -1)]
    [InlineData(1, -9, false, 0, 1)]
    public void movementBecomesTapOrSwipe(float x, float y, bool forClick, int column, int row) =>
        Assert.Equal((column, row), Toucher.getNormalizedDirection(new Vector2(x, y), forClick));

    /// <summary>All lengths in cells, from the middle of the cell.</summary>
    [Theory]
    [InlineData(0, 0.25f, 0, 0)]
    [InlineData(0, 0.35f, 1, 0)]
    [InlineData(0, -1.2f, -1, 0)]
    [InlineData(0.48f, 0.04f, 0, 0)]
    public void theSameMovementMeansTheSameAtEveryWindowSize(float start, float way, int column, int row)
    {
        foreach (var height in new[] { 480, 1080, 2160 })
        {
            // Emptied for each size, as one gesture must give exactly one report.
            _told.Clear();
            Screen.resize(height * 4 / 3, height);
            _stage.press(place(start, 0));
            _stage.move(place(start + way, 0));
            _stage.release(place(start + way, 0));
            Assert.Equal([(column, row)], _told);
        }
    }

    [Fact]
    public void aSlowHandThatShakesStillSwipesWhereItGoes()
    {
        var at = place(0, 0);
        _stage.press(at);
        for (var i = 0; i < 80; i++)
            _stage.move(at += new Vector2(1, i % 2 == 0 ? 2 : -2));
        _stage.release(at);
        Assert.Equal([(1, 0)], _told);
    }

    /// <summary>
    /// One cell is a tenth of the window's height: 0.35 is 16.8 pixels at 480 and 75.6 at 2160.
    /// </summary>
    private static Vector2 place(float x, float y) => Screen.size / 2 + new Vector2(x, y) * Screen.height / 10;
}
