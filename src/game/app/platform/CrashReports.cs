using System.Text;

namespace Velmora.Game.App.Platform;

/// <summary>
/// Writes down what led to the end of a game that broke: a few words on the build and the player, and the last lines of the log.
/// </summary>
public sealed class CrashReports : IDisposable
{
    private const string FILE = "crash-report.txt";

    private static readonly Shared<CrashReports> _instance = new(static () => new CrashReports(World.current));

    private readonly World _world;
    private readonly OrderedDictionary<string, string> _metadata = [];
    private readonly Queue<string> _lines = new();

    private CrashReports(World world)
    {
        _world = world;
        _world.log.onLogged += keep;
        AppDomain.CurrentDomain.UnhandledException += write;
    }

    public static CrashReports current => _instance.value;

    /// <summary>Whether a report is written; developers have the console.</summary>
    public bool capturesExceptions { get; set; } = true;

    /// <summary>How many log lines are kept.</summary>
    public int logBufferSize { get; set; } = 10;

    public IReadOnlyDictionary<string, string> metadata => _metadata;

    public void setMetadata(string key, string value) => _metadata[key] = value;

    public string describe(string what)
    {
        var text = new StringBuilder().AppendLine(what).AppendLine();
        foreach (var (key, value) in _metadata)
            text.Append(key).Append(": ").AppendLine(value);
        text.AppendLine();
        lock (_lines)
            text.AppendJoin('\n', _lines);
        // Players send it to the support, and the short id says who they are.
        return _world.log.mask(text.ToString());
    }

    public void Dispose() => AppDomain.CurrentDomain.UnhandledException -= write;

    private void keep(string message, string stackTrace, LogKind kind)
    {
        lock (_lines)
        {
            _lines.Enqueue($"{kind}: {message}");
            while (_lines.Count > logBufferSize)
                _lines.Dequeue();
        }
    }

    private void write(object sender, UnhandledExceptionEventArgs e)
    {
        if (capturesExceptions && _world.options.dataFolder is { } folder)
            AtomicFile.write(Path.Combine(folder, FILE), describe(e.ExceptionObject.ToString() ?? ""), ownerOnly: true);
    }
}
