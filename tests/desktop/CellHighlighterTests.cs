using SkiaSharp;
using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Spare.Level;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class CellHighlighterTests
{
    [Fact]
    public void onlyTheCellsThatWereNamedLastStayBright() => play(null, async game =>
    {
        await enter(game, 14);
        await rest(game);
        level.hintManager.setHintEnabled(false);
        var cells = level.levelModel.getAllCells();
        var highlighter = new SceneObject("Highlighter").add<CellHighlighter>();
        var plain = measure(game, cells);
        IEnumerable<Cell> findBright() =>
            measure(game, cells).Index().Where(x => x.Item > plain[x.Index] * 0.8f).Select(x => cells[x.Index]);

        highlighter.initialize(level);
        Assert.Equal(cells, findBright());

        foreach (var open in new List<Cell>[] { [cells[0], null!, cells[1], cells[^1]], [cells[7]] })
        {
            highlighter.highlightCells(open);
            Assert.Equal(open, findBright());
        }

        highlighter.disableHighlight();
        Assert.Equal(cells, findBright());
    });

    /// <summary>How light the middle of each cell is on the screen.</summary>
    private static int[] measure(GameDriver game, Cell[] cells)
    {
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.png");
        game.savePicture(file, 480, 360);
        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        var camera = Camera.main!.transform.position;
        return Array.ConvertAll(cells, cell =>
        {
            var at = (viewOf(cell).transform.position - camera) * 36;
            var color = picture.GetPixel(240 + (int)at.X, 180 - (int)at.Y);
            return (int)Math.Max(color.Red, Math.Max(color.Green, color.Blue));
        });
    }
}
