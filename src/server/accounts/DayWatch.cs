using Velmora.Game.Account.Cohorts;

namespace Velmora.Server.Accounts;

/// <summary>Tells a game that its player's next day has begun.</summary>
public sealed class DayWatch : ServerWatch
{
    public override void look(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { toldDay: > 0 } user || user.dayAt(request.now) == user.toldDay)
            return;
        request.accounts.setToldDay(user, user.dayAt(request.now));
        request.server.push(FCDUpdatedCommand.name, null, request.deviceId);
    }
}
