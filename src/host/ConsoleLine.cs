using Velmora.Server;

namespace Velmora.Host;

/// <summary>What is typed into the host's console: see <see cref="MailLine"/>, <see cref="ResetLine"/> and <see cref="PushLine"/>.</summary>
public static class ConsoleLine
{
    /// <summary>Carries a line out, or says why it can't be. The players' games must not end with it.</summary>
    public static void run(GameServer server, string line, TextWriter output)
    {
        try
        {
            if (!MailLine.tryRun(server, line, output) && !ResetLine.tryRun(server, line, output))
                PushLine.send(server, line);
        }
        catch (Exception error)
        {
            // Its store may be locked, or the disk full.
            output.WriteLine($"That failed, and nothing has changed: {error.Message}");
        }
    }
}
