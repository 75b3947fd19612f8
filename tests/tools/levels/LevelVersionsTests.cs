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

    private static LevelContainerVO read(int number) => JsonMapper.read<LevelContainerVO>(BuiltInContent.readText("Data/Levels/" + number)!);
}
