using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Files;
using Velmora.Game.Core.Tasks;
using Velmora.Spare.Core;
using Xunit;

namespace Velmora.Tests.Game.Core.Tasks;

public class HelperTests
{
    [Theory]
    [InlineData(new float[] { 0, 5 }, 0, 1)]
    [InlineData(new float[] { 1, 1 }, 0.9f, 0)]
    [InlineData(new float[] { 1, 1 }, 1, 1)]
    [InlineData(new float[] { 1, 1 }, 2, -1)]
    [InlineData(new float[] { 0, 0 }, 0, -1)]
    public void choosesByWeight(float[] weights, float draw, int index) =>
        Assert.Equal(index, WeightedRandomSelector.getWeightedIndex(weights, static x => x, draw));

    [Fact]
    public void movesItemsInLists()
    {
        List<char> list = [.. "abcde"];
        list.swapMany(1, 3);
        Assert.Equal("acdeb", string.Concat(list));
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(10, 0)]
    public void arcsBendUpwards(float from, float to)
    {
        var arc = Bezier.getBezierCurvePoints(new(from, 0), new(to, 0), 2, 4);
        Assert.Equal(5, arc.Length);
        Assert.Equal(new Vector3(5, 1, 0), arc[2]);
    }

    [Fact]
    public void pathsEndExactlyAtTheirEnd()
    {
        var curve = new Bezier { firstHelpPoint = new(0, 1, 0), secondHelpPoint = new(1, 1, 0) };
        Vector3 end = new(0.1f, 0.7f, 0.3f);
        Assert.Equal([end], curve.getPath(Vector3.Zero, end, 1));
        var path = curve.getPath(Vector3.Zero, end, 5);
        Assert.Equal((Vector3.Zero, end), (path[0], path[4]));
        Bezier.splitCurve(path, out var first, out var second);
        Assert.Equal((3, 3, first[2]), (first.Length, second.Length, second[0]));
    }

    [Fact]
    public void parallelRoutinesEndTogether()
    {
        using var world = new World();
        var runner = new SceneObject().add<Runner>();
        var ended = new List<int>();
        IEnumerator<Wait> wait(int frames)
        {
            for (var i = 0; i < frames; i++)
                yield return Wait.frame;
            ended.Add(frames);
        }
        var all = runner.run(RoutineUtils.startInParallel([() => wait(3), () => wait(0), () => wait(5)], steps => runner.run(steps)));
        for (var i = 0; i < 5; i++)
        {
            Assert.True(all.isRunning);
            world.frame();
        }
        world.frame();
        Assert.False(all.isRunning);
        Assert.Equal([0, 3, 5], ended);
    }

    [Fact]
    public void tablesGetTheirNamesOnce()
    {
        var file = Path.GetTempFileName();
        try
        {
            FileUtils.writeCSV([new Sample(1.4f, 2, DayOfWeek.Monday)], file, ';', false);
            FileUtils.writeCSV([new Sample(0.123456f, 3, DayOfWeek.Friday)], file, ';', true);
            Assert.Equal("share;count;day\n1.4;2;Monday\n0.12346;3;Friday\n", File.ReadAllText(file));
        }
        finally
        {
            File.Delete(file);
        }
    }

    [Fact]
    public void savesTakeTurnsWhateverBecomesOfThemUntilTheyAreStopped() => GameDriver.play(async game =>
    {
        var queue = new TaskQueueDispatcher(new SceneObject("Session").add<Runner>());
        var started = new List<TaskCompletionSource>();
        queue.enqueueTask(static () => throw new IOException("before it began"));
        for (var i = 0; i < 4; i++)
            queue.enqueueTask(() =>
            {
                started.Add(new TaskCompletionSource());
                return started[^1].Task;
            });
        Assert.Empty(started);
        await game.frames(10);
        Assert.Single(started).SetException(new IOException("halfway"));
        await game.frames(10);
        Assert.Equal(2, started.Count);
        queue.stopAllTasks();
        started[1].SetResult();
        await game.frames(10);
        Assert.Equal(2, started.Count);
    });

    [Fact]
    public void theGameEndsOnceEverySaveIsWritten()
    {
        var world = new World();
        var queue = new TaskQueueDispatcher(new SceneObject("Session").add<Runner>());
        var saved = 0;
        for (var i = 0; i < 3; i++)
            queue.enqueueTask(async () =>
            {
                await Delay.frame();
                saved++;
            });
        world.shutDown();
        Assert.Equal(3, saved);
    }

    [Theory]
    [InlineData(" {} ", true)]
    [InlineData("\n[]", true)]
    [InlineData(null, false)]
    [InlineData("7", false)]
    [InlineData("{]", false)]
    [InlineData("{\"a\":}", false)]
    [InlineData("{}{}", false)]
    public void onlyOneWholeObjectOrListIsValid(string? text, bool isValid) => Assert.Equal(isValid, JSONUtils.IsValidJson(text));

    private sealed class Runner : Component;

    private sealed class Sample(float share, int count, DayOfWeek day)
    {
        public readonly float share = share;
        public readonly int count = count;
        public readonly DayOfWeek day = day;
    }
}
