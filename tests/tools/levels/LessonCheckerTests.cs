using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public class LessonCheckerTests
{
    [Fact]
    public void lessonsFitTheLevelsOfTheGame()
    {
        var lessons = LessonChecker.readLessons();
        Assert.All(lessons.tutorial.Keys.Select(static key => int.Parse(key.Split('.')[0])).Distinct(),
            number => Assert.Empty(LessonChecker.findFaults(lessons, read(number))));
    }

    [Fact]
    public void lessonsMustFollowTheirLevel()
    {
        var newer = read(1);
        newer.version++;
        Assert.Contains($"its lessons are still those of 1.{newer.version - 1}",
            Assert.Single(LessonChecker.findFaults(LessonChecker.readLessons(), newer)));
    }

    [Theory]
    [InlineData(2), InlineData(7), InlineData(9)]
    public void whatTheFirstLessonMovesMustLieOnTheField(int number)
    {
        var bare = read(number);
        var description = bare.data!;
        foreach (var cell in description.gameField!)
            cell.entity = null;
        bare.data = description;
        Assert.Contains("not prepared", Assert.Single(LessonChecker.findFaults(LessonChecker.readLessons(), bare)));
    }

    private static LevelContainerVO read(int number) =>
        JsonMapper.read<LevelContainerVO>(BuiltInContent.readText("Data/Levels/" + number)!);
}
