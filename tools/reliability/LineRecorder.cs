using Velmora.Engine;

namespace Velmora.Tools.Reliability;

/// <summary>Keeps log lines to be looked at.</summary>
public sealed class LineRecorder(List<string> lines) : ILogHandler
{
    public void write(LogKind kind, string message, string? stackTrace)
    {
        lock (lines)
            lines.Add($"{kind}: {message}");
    }
}
