/*
 * Takes each command of a club event through the same steps: find the entry, settle it, let the
 * subclass answer, save the player. The subclass thus sees rewards already decided, and needn't
 * save.
 */
using Velmora.Server.Events;

namespace Velmora.Server.Clubs.Runs;

/// <summary>A command of a club's event. It is answered between editions too, when there is no entry.</summary>
public abstract class ClubEventCommand<TRules> : ServerCommand where TRules : ClubEventRules
{
    protected TRules rules { get; } = EventRules.all.OfType<TRules>().First();

    public sealed override CommandReply execute(CommandRequest request) => LateReport.answer(this, request, answer);

    protected abstract CommandReply execute(PlayerEvents player, Entry? entry, ClubRun? run);

    private CommandReply answer(CommandRequest request)
    {
        var player = new PlayerEvents(request);
        var entry = player.find(rules.type);
        var run = entry == null ? null : rules.settle(entry);
        if (entry != null && request.isTester && request.number("debugTimeRewind") is not 0 and var seconds)
        {
            entry.rewind(seconds);
            // Rewinding changes the entry's time, so what is owed is decided anew and the earlier
            // run replaced.
            run = rules.settle(entry);
        }
        var reply = execute(player, entry, run);
        player.save();
        return reply;
    }
}
