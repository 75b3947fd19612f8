using Velmora.Server.Events;

namespace Velmora.Server.Clubs.Runs;

/// <summary>Tells a club of the levels that its neighbours win while the player is playing.</summary>
public sealed class ClubEventWatch : ServerWatch
{
    public override void look(CommandRequest request)
    {
        var news = request.server.clubNews;
        if (new Clubhouse(request).ownId is not { } id || news.isLookedAfter(id, this, request.now))
            return;
        var player = new PlayerEvents(request);
        foreach (var rules in EventRules.all.OfType<ClubEventRules>())
            if (player.find(rules.type) is { isRunning: true } entry)
            {
                news.noteLook(id, this, request.now);
                rules.settle(entry);
                // Nothing is closed here: the player's game may be about to tell of a level from before the end.
                player.save();
            }
    }
}
