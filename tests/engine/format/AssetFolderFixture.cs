using Velmora.Engine;

namespace Velmora.Tests.Engine.Format;

/// <summary>A game with a folder of assets that the test writes itself, and a record of what was logged.</summary>
public sealed class AssetFolderFixture : IDisposable
{
    private sealed class Recorder(List<string> lines) : ILogHandler
    {
        public void write(LogKind kind, string message, string? stackTrace)
        {
            if (kind != LogKind.Info)
                lines.Add(message);
        }
    }

    private readonly string _folder = Path.Combine(Path.GetTempPath(), "velmora-" + Guid.NewGuid().ToString("N"), "assets");

    public AssetFolderFixture(bool isLive = false)
    {
        Directory.CreateDirectory(_folder);
        world = new World(new WorldOptions { isLive = isLive });
        world.log.handler = new Recorder(log);
        files = new AssetFiles(_folder);
        Resources.addSource(files);
    }

    public AssetFiles files { get; }

    public World world { get; }

    public List<string> log { get; } = [];

    public void write(string path, string text)
    {
        var file = Path.Combine(_folder, path + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>Writes a template, copies it into the scene and tells what was complained of.</summary>
    public SceneObject show(string text)
    {
        var path = "T" + Guid.NewGuid().ToString("N");
        write(path, text);
        return Resources.load<SceneObject>(path)!.copy();
    }

    public void run(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            world.frame();
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(Path.GetDirectoryName(_folder)!, true);
    }
}
