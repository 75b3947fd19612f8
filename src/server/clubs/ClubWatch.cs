namespace Velmora.Server.Clubs;

/// <summary>Lets neighbours arrive and help while a player is playing, and tells a club of news that had to wait.</summary>
public sealed class ClubWatch : ServerWatch
{
    public override void look(CommandRequest request)
    {
        var (clubhouse, news) = (new Clubhouse(request), request.server.clubNews);
        if (clubhouse.ownId is not { } id || news.isLookedAfter(id, this, request.now))
            return;
        news.noteLook(id, this, request.now);
        if (clubhouse.find(id) is { } club && news.isDue(id, request.now))
            clubhouse.announce(club);
    }
}
