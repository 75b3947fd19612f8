using Velmora.Engine;

namespace Velmora.Tests.Game.Content;

/// <summary>A running game with a cache folder of its own, whose log the test reads.</summary>
public sealed class TestGame : ILogHandler, IDisposable
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "velmora-test-" + Guid.NewGuid().ToString("N"));

    public readonly List<string> errors = [];
    public readonly List<string> lines = [];

    public TestGame()
    {
        Directory.CreateDirectory(_folder);
        world = start();
    }

    public World world { get; private set; }

    public string cacheFolder => Path.Combine(_folder, "cache");

    public string dataFolder => Path.Combine(_folder, "data");

    /// <summary>Ends the game and starts it again on the same files.</summary>
    public void restart()
    {
        world.shutDown();
        world = start();
    }

    /// <summary>Runs frames until the task has ended, and gives its result.</summary>
    public T run<T>(Task<T> task)
    {
        run((Task)task);
        return task.Result;
    }

    public void run(Task task)
    {
        for (var i = 0; i < 1000 && !task.IsCompleted; i++)
            world.frame();
        if (!task.IsCompleted)
            throw new TimeoutException("The task did not end within 1,000 frames.");
        task.GetAwaiter().GetResult();
    }

    public void frames(int count)
    {
        for (var i = 0; i < count; i++)
            world.frame();
    }

    public void write(LogKind kind, string message, string? stackTrace)
    {
        lock (lines)
        {
            lines.Add(message);
            if (kind != LogKind.Info)
                errors.Add(message);
        }
    }

    /// <summary>The errors so far, which are then forgotten.</summary>
    public string[] takeErrors()
    {
        lock (lines)
        {
            string[] taken = [.. errors];
            errors.Clear();
            return taken;
        }
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(_folder, true);
    }

    private World start() => new(new WorldOptions { cacheFolder = cacheFolder, dataFolder = dataFolder }) { log = { handler = this } };
}
