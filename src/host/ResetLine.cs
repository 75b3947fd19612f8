using Velmora.Game.Net.Transport;
using Velmora.Server;

namespace Velmora.Host;

/// <summary>The console's command "reset ID": the player with that short id begins the game anew at their next login.</summary>
public static class ResetLine
{
    /// <summary>Carries the line out, if it is that command.</summary>
    public static bool tryRun(GameServer server, string line, TextWriter output)
    {
        switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case ["reset", var player]:
                output.WriteLine(order(server, player) ? $"{player} begins anew at the next login." : $"No player has the id {player}.");
                return true;
            case ["reset", ..]:
                output.WriteLine("Write: reset ID");
                return true;
            default:
                return false;
        }
    }

    private static bool order(GameServer server, string shortId) => server.actFor("", request =>
    {
        var user = request.accounts.findUserByShortId(shortId);
        if (user != null)
            request.accounts.orderStatus(user.deviceId, (int)ClientServerAPICodes.StatusCode.RESET_USER);
        return user != null;
    });
}
