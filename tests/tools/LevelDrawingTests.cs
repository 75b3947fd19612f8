using Velmora.Game.Content;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Tools;

public class LevelDrawingTests
{
    /// <summary>What a designer draws, changes and reads back loses nothing of the level.</summary>
    [Fact]
    public void everyLevelSurvivesItsDrawing()
    {
        foreach (var path in Directory.GetFiles(Path.Combine(BuiltInContent.root, "Data/Levels"), "*.json"))
        {
            var level = LevelText.read(path);
            var copy = new LevelVO();
            LevelDrawing.read(LevelDrawing.draw(level.data!), copy);
            Assert.Equal(File.ReadAllText(path), LevelText.write(new LevelContainerVO { level = level.level, version = level.version, data = copy }));
        }
    }

    [Theory]
    [InlineData("moves 9\n\nx")]
    [InlineData("steps 9\n\n.")]
    public void whatStandsForNothingIsRefused(string drawing) =>
        Assert.Throws<FormatException>(() => LevelDrawing.read(drawing, new LevelVO()));
}
