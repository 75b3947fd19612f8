using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events;

/// <summary>A command of one live event. It gets the player's entry as it stands now, and what it changes there is stored.</summary>
public abstract class EventCommand<TRules> : ServerCommand where TRules : EventRules
{
    /// <summary>The answer to a player who neither plays the event nor is offered it.</summary>
    protected static CommandReply notAvailable => new(StatusCode.ACTION_IS_NOT_AVAILABLE);

    protected TRules rules { get; } = EventRules.all.OfType<TRules>().First();

    public sealed override CommandReply execute(CommandRequest request) => LateReport.answer(this, request, answer);

    public sealed override bool saysHowThingsStand => levelActions.Count > 0;

    /// <summary>The actions that tell of a played level. Such a command says how the event stands afterwards.</summary>
    protected virtual IReadOnlyList<int> levelActions => [];

    public sealed override bool tellsOfLevel(CommandRequest request) => levelActions.Contains(request.number(CommandRequest.ACTION));

    protected abstract CommandReply execute(CommandRequest request, Entry entry);

    protected virtual Entry? findEntry(PlayerEvents player) => player.find(rules.type);

    private CommandReply answer(CommandRequest request)
    {
        var player = new PlayerEvents(request);
        var reply = findEntry(player) is { } entry ? execute(request, rewound(request, entry)) : notAvailable;
        player.save();
        return reply;
    }

    private Entry rewound(CommandRequest request, Entry entry)
    {
        if (request.number("debugTimeRewind") is not 0 and var seconds && request.isTester)
        {
            entry.rewind(seconds);
            if (entry is { isJoined: true, isClosed: false })
                rules.catchUp(entry);
        }
        return entry;
    }
}
