using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public class LevelVersionsTests
{
    private const string LESSONS = """{ "version": 9, "tutorial": { "1.4": [], "11.4": [] } }""";

    [Theory]
    [InlineData(1, 1, 4, LESSONS)]
    [InlineData(1, 2, 5, """{ "version": 10, "tutorial": { "1.5": [], "11.4": [] } }""")]
    [InlineData(12, 2, 5, LESSONS)]
    public void onlyAChangedLevelBecomesANewVersionAndTakesItsLessonsAlong(int number, int drawnLike, int version, string lessons)
    {
        var level = read(number);
        level.version = 4;
        Assert.Equal(lessons, LevelVersions.redraw(level, LevelDrawing.draw(read(drawnLike).data!), LESSONS));
        Assert.Equal(version, level.version);
    }

    [Fact]
    public void aBlankLevelGetsItsFirstVersion()
    {
        var level = new LevelContainerVO { level = 31, version = 0, data = new LevelVO() };
        Assert.Equal(LESSONS, LevelVersions.redraw(level, LevelDrawing.draw(read(12).data!), LESSONS));
        Assert.Equal(1, level.version);
    }

    [Fact]
    public void aLevelThatItsLessonsDoNotFitIsNotWrittenAndOneOfThreeColoursIsWarnedOf()
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        var output = new StringWriter();
        var levels = new LevelFolder(folder, Path.Combine(folder, "lessons"), output);
        string[] before = [BuiltInContent.readText("Data/Levels/1")!, BuiltInContent.readText("Data/Configs/tutorial")!];
        string[] files = [levels.pathOf("1"), Path.Combine(folder, "lessons")];
        foreach (var (file, text) in files.Zip(before))
            File.WriteAllText(file, text);
        const string drawing = "colors 3\ncollect RED_GEM 3\n\n. . .\n. . .\n. . .";

        Assert.False(levels.make("1", drawing));
        Assert.Equal(before, files.Select(File.ReadAllText));
        Assert.True(levels.make("999", drawing));
        Assert.Contains("999.json: warning: with three colours", output.ToString());
        Directory.Delete(folder, true);
    }

    private static LevelContainerVO read(int number) =>
        JsonMapper.read<LevelContainerVO>(BuiltInContent.readText("Data/Levels/" + number)!);
}
