using Velmora.Server;

namespace Velmora.Host;

/// <summary>What is typed into the host's console: see <see cref="MailLine"/>, <see cref="ResetLine"/> and <see cref="PushLine"/>.</summary>
public static class ConsoleLine
{
    /// <summary>Carries out what is typed until an empty line comes. False for a console that has none to give.</summary>
    public static bool runAll(GameServer server, TextReader input, TextWriter output)
    {
        while (read(input) is { } line)
        {
            if (line == "")
                return true;
            run(server, line, output);
        }
        return false;
    }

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
            tell(output, $"That failed, and nothing has changed: {error.Message}");
        }
    }

    private static string? read(TextReader input)
    {
        try
        {
            return input.ReadLine();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A host that was started with "nohup" has a console that can't be read.
            return null;
        }
    }

    private static void tell(TextWriter output, string text)
    {
        try
        {
            output.WriteLine(text);
        }
        catch (IOException)
        {
            // What the console says may go to the same full disk.
        }
    }
}
