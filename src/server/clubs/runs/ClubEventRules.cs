using Velmora.Server.Events;

namespace Velmora.Server.Clubs.Runs;

/// <summary>
/// What the events of clubs share: members take part without picking, and an entry that owes nothing closes with its end.
/// </summary>
public abstract class ClubEventRules : EventRules
{
    public sealed override EventKind kind => EventKind.Club;

    /// <summary>The run of the player's club, after deciding what it owes them by now.</summary>
    public ClubRun? settle(Entry entry)
    {
        var run = ClubRun.find(entry);
        // Whoever asks first, and for whatever reason, would otherwise be the only one who ever heard of it.
        if (run is { neighboursWhoScored.Count: > 0 })
            announce(entry.player.request, run, run.neighboursWhoScored);
        if (run != null && entry is { isJoined: true, isClosed: false } && !owes(entry))
            decide(entry, run);
        if (entry is { isJoined: true, isOver: true } && !owes(entry))
            entry.close();
        return run;
    }

    public sealed override void catchUp(Entry entry)
    {
        if (entry.isOver)
            settle(entry);
    }

    public sealed override EventStatus statusOf(Entry entry)
    {
        var takesPart = owes(entry) || new Clubhouse(entry.player.request).findOwn() != null;
        return new EventStatus(takesPart, takesPart, entry.isClosed);
    }

    /// <summary>Tells the club's players that these members have scored.</summary>
    /// <param name="except">A device whose game knows already.</param>
    public abstract void announce(CommandRequest request, ClubRun run, IEnumerable<ClubMember> scorers, string? except = null);

    /// <summary>Gives the entry its reward, if it has earned one.</summary>
    protected abstract void decide(Entry entry, ClubRun run);
}
