using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Framework;

/// <summary>All that the game around the events needs to know of one of them. Each answer is read from the data held now.</summary>
public abstract class LiveEvent
{
    private EventProfile? _profile;

    public abstract GameEventType type { get; }

    /// <summary>What it is, whoever plays it.</summary>
    public EventProfile profile => _profile ??= LiveEvents.findProfile(type)
        ?? throw new InvalidOperationException($"{type} has no profile: derive one from {nameof(EventProfile)}, beside {GetType().Name}");

    /// <summary>Whether the player has what it needs besides its own feature.</summary>
    public virtual bool isWithinReach => true;

    /// <summary>Whether it runs, as far as its own data says.</summary>
    public abstract bool isInPlay { get; }

    /// <summary>Whether the player takes part, so that a won level brings them something in it.</summary>
    public virtual bool involvesPlayer => true;

    /// <summary>Whether its token is among those that fly to the icons after a won level.</summary>
    public virtual bool showsProgress => involvesPlayer;

    /// <summary>Whether its reward flow is due.</summary>
    public virtual bool hasRewardWaiting => false;

    /// <summary>Whether the next won level wins something in it.</summary>
    public virtual bool isNextWinMilestone => false;

    public abstract IEventExpirationMonitor expirationMonitor { get; }

    /// <summary>Calls back whenever its own data has changed.</summary>
    public abstract void watchData(Action onChanged);

    /// <summary>Fetches its data, when the room is first loaded and after a won level.</summary>
    public abstract Task refreshAsync();

    /// <summary>Whether an available event is refreshed.</summary>
    public virtual bool wantsRefresh(EventData status) => status.joined;

    /// <summary>Whether an available, activated event hears of levels and of each load of the room.</summary>
    public virtual bool wantsReports(EventData status) => true;

    /// <summary>Tells the server of a level, or asks for the status. The stars and the clubs follow levels by themselves.</summary>
    public virtual Task reportAsync(EventsDataUpdater.RequestType request) => Task.CompletedTask;

    public virtual bool isIconOn(EventData status) => status is { available: true, completed: false, activated: true };

    /// <summary>Takes a tester out of it, on the server and on the device.</summary>
    public abstract Task resetAsync();

    /// <summary>What testers see and drive it with.</summary>
    public virtual BaseEventDebugContext createTesterScreen() => new EventDebugContext(profile);

    /// <summary>What runs when the player has picked it.</summary>
    public virtual IEventFlow? createStartFlow() => null;
}
