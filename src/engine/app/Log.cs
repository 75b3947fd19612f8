namespace Velmora.Engine;

/// <summary>What a log line is about.</summary>
public enum LogKind { Info, Warning, Error, Assert, Exception }

/// <summary>Takes the lines of the log; the game can put its own in front of the present one.</summary>
public interface ILogHandler
{
    /// <summary>Writes one line.</summary>
    void write(LogKind kind, string message, string? stackTrace);
}

/// <summary>The log of the running game.</summary>
public static class Log
{
    /// <summary>Logs what may interest a developer.</summary>
    public static void info(string message) => write(LogKind.Info, message, null);

    /// <summary>Logs what is odd but harmless.</summary>
    public static void warning(string message) => write(LogKind.Warning, message, null);

    /// <summary>Logs what went wrong.</summary>
    public static void error(string message) => write(LogKind.Error, message, null);

    /// <summary>Logs a broken expectation.</summary>
    public static void assert(bool condition, string message)
    {
        if (!condition)
            write(LogKind.Assert, message, Environment.StackTrace);
    }

    /// <summary>Logs an exception, with a word on where it came up.</summary>
    public static void exception(Exception exception, string? where = null) =>
        write(LogKind.Exception, (where == null ? "" : where + ": ") + exception.GetType().Name + ": " + exception.Message,
            exception.StackTrace ?? "");

    private static void write(LogKind kind, string message, string? stackTrace)
    {
        if (World.currentOrNull is { } world)
            world.log.write(kind, message, stackTrace);
        else
            new ConsoleLogHandler().write(kind, message, null);
    }
}

/// <summary>Passes log lines to the handler and, on the main thread, to listeners.</summary>
public sealed class LogHub
{
    /// <summary>What stands in the place of a secret.</summary>
    public const string HIDDEN = "***";

    private const int SHORTEST_SECRET = 8;

    private readonly World _world;
    private volatile string[] _secrets = [];

    internal LogHub(World world) => _world = world;

    /// <summary>Where lines go; replace it to filter or to store them.</summary>
    public ILogHandler handler { get; set; } = new ConsoleLogHandler();

    /// <summary>Raised on the main thread for each line: message, stack trace (may be empty), kind.</summary>
    public event Action<string, string, LogKind>? onLogged;

    /// <summary>
    /// Keeps a text out of every line from now on, wherever it comes from. One so short that it could be a part of any word is not hidden.
    /// </summary>
    public void hide(string secret)
    {
        if (secret.Length >= SHORTEST_SECRET && !_secrets.Contains(secret))
            _secrets = [.. _secrets, secret];
    }

    /// <summary>A text without what is hidden.</summary>
    public string mask(string text)
    {
        foreach (var secret in _secrets)
            text = text.Replace(secret, HIDDEN);
        return text;
    }

    internal void write(LogKind kind, string message, string? stackTrace)
    {
        (message, stackTrace) = (mask(message), stackTrace == null ? null : mask(stackTrace));
        handler.write(kind, message, stackTrace);
        if (onLogged is not { } listeners)
            return;
        if (_world.isMainThread)
            listeners(message, stackTrace ?? "", kind);
        else
            _world.loop.post(() => onLogged?.Invoke(message, stackTrace ?? "", kind));
    }
}

/// <summary>Writes the log to the standard error stream.</summary>
public sealed class ConsoleLogHandler : ILogHandler
{
    /// <inheritdoc/>
    public void write(LogKind kind, string message, string? stackTrace)
    {
        try
        {
            Console.Error.WriteLine(kind == LogKind.Info ? message : $"{kind}: {message}");
            if (kind == LogKind.Exception && !string.IsNullOrEmpty(stackTrace))
                Console.Error.WriteLine(stackTrace);
        }
        catch (IOException)
        {
            // It may go to a file on a full disk, and whoever has something to say goes on.
        }
    }
}
