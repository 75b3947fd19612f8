using Velmora.Game.Events;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Match3.Model;

namespace Velmora.Server.Events;

/// <summary>What is particular to one live event. It is found by itself and keeps nothing: all that is stored is in the entry.</summary>
public abstract class EventRules
{
    /// <summary>How many <see cref="LevelComplexity"/> levels can have: a plan names what each of them brings.</summary>
    protected const int COMPLEXITIES = 4;

    /// <summary>The rules of all events, in the order of their numbers.</summary>
    public static IReadOnlyList<EventRules> all { get; } = [.. typeof(EventRules).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(EventRules)) && !type.IsAbstract)
        .Select(static type => (EventRules)Activator.CreateInstance(type)!)
        .OrderBy(static rules => rules.type)];

    public abstract GameEventType type { get; }

    public virtual EventKind kind => EventKind.Picked;

    /// <summary>Whether who closes its invitation has not picked it.</summary>
    public virtual bool isPickedByJoining => false;

    /// <summary>Whether a player who has reached the event's level is offered it.</summary>
    public virtual bool suits(PlayerEvents player) => true;

    /// <summary>Brings a joined, open entry up to its present: decides what has ended meanwhile and what is owed for it.</summary>
    public virtual void catchUp(Entry entry)
    {
    }

    /// <summary>Whether an open entry holds something that the player has earned. Such an entry waits for them for ever.</summary>
    public virtual bool owes(Entry entry) => entry.rewardId != 0;

    /// <summary>Whether the player has won anything in it, be it owed or handed over.</summary>
    public virtual bool hasEarned(Entry entry) => entry.rewardId != 0 || owes(entry);

    /// <summary>Puts what an entry owes into a letter, for a player who can't claim it any more.</summary>
    public virtual void payByLetter(Entry entry, InventoryMessage.Content letter) => letter.rewardIds.Add(entry.rewardId);

    /// <summary>The flags of the events status.</summary>
    public virtual EventStatus statusOf(Entry entry) => new(entry.isActivated, entry.isJoined, entry.isClosed);

    /// <summary>The rewards that a plan names. Throws where the plan can't be played.</summary>
    public abstract IEnumerable<int> check(EventPlan plan);
}
