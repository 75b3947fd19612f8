using Velmora.Server;
using Velmora.Server.Inbox;

namespace Velmora.Host;

/// <summary>The console's command "mail": alone it shows the players' letters, and "mail ID text" writes to one of them.</summary>
public static class MailLine
{
    /// <summary>Carries the line out, if it is that command.</summary>
    public static bool tryRun(GameServer server, string line, TextWriter output)
    {
        switch (line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries))
        {
            case ["mail"]:
                show(new TeamMail(server), output);
                return true;
            case ["mail", var player, var text]:
                output.WriteLine(new TeamMail(server).write(player, text) ? "Sent." : $"No player has the id {player}.");
                return true;
            case ["mail", ..]:
                output.WriteLine("Write: mail ID text");
                return true;
            default:
                return false;
        }
    }

    private static void show(TeamMail mail, TextWriter output)
    {
        var letters = mail.read();
        foreach (var (player, at, isFromPlayer, text) in letters)
            output.WriteLine($"{at:yyyy-MM-dd HH:mm} {(isFromPlayer ? "from" : "to  ")} {player}: {text.toOneLine()}");
        if (letters.Count == 0)
            output.WriteLine("No letters.");
    }
}
