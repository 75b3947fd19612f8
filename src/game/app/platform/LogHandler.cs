namespace Velmora.Game.App.Platform;

/// <summary>Stands in front of the log: errors always pass, other lines only while it is switched on.</summary>
public sealed class LogHandler(ILogHandler next, bool isEnabled) : ILogHandler
{
    /// <summary>The stored setting that keeps, as 1 or 0, whether it is.</summary>
    public const string SETTING = "LogsEnabled";

    public bool isEnabled { get; set; } = isEnabled;

    public bool passes(LogKind kind) => isEnabled || kind is not (LogKind.Info or LogKind.Warning);

    public void write(LogKind kind, string message, string? stackTrace)
    {
        if (passes(kind))
            next.write(kind, message, stackTrace);
    }
}
