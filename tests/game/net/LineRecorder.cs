using Velmora.Engine;

namespace Velmora.Tests.Game.Net;

/// <summary>Keeps log lines for a test to look at.</summary>
public sealed class LineRecorder(List<string> lines) : ILogHandler
{
    public void write(LogKind kind, string message, string? stackTrace)
    {
        lock (lines)
            lines.Add($"{kind}: {message}");
    }
}
