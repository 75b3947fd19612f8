using Velmora.Game.App.Contexts;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Moments;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Framework;

/// <summary>
/// What one live event is, whoever plays it: for the game, its server and the tools. It lies in the event's folder, is found by
/// itself, and keeps nothing. What has no place of its own among the events comes after those that have one.
/// </summary>
public abstract class EventProfile
{
    private const int FIRST_FEATURE = 1000;

    public abstract GameEventType type { get; }

    /// <summary>The type's name as the data and the bound values write it.</summary>
    public string name => char.ToLowerInvariant(type.ToString()[0]) + type.ToString()[1..];

    /// <summary>The last part of its namespace: its folder in the code, and below "Prefabs/Events".</summary>
    public string folder => GetType().Namespace![(GetType().Namespace!.LastIndexOf('.') + 1)..];

    /// <summary>What players may have or not. An event without a feature of its own gets one from its number.</summary>
    public virtual GameFeatures feature => (GameFeatures)(FIRST_FEATURE + (int)type);

    /// <summary>A feature that has to be open too.</summary>
    public virtual GameFeatures? needs => null;

    /// <summary>What "featureUnlock" calls the level after which it opens; null where only the flag counts.</summary>
    public virtual string? unlockLevel => name;

    /// <summary>What "featureUnlock" calls the flag that switches it on.</summary>
    public virtual string unlockFlag => name + "Status";

    /// <summary>Where it stands among the events whenever they take turns.</summary>
    public virtual EventPlaces places { get; } = new();

    /// <summary>What it plays by itself, and when.</summary>
    public virtual IReadOnlyList<EventFlowPlace> flows => [];

    /// <summary>What a tester sees after a won level.</summary>
    public virtual IReadOnlyList<EventFlowPlace> testedAfterWin => [];

    /// <summary>What a tester sees after a lost level; null where nothing can be asked for.</summary>
    public virtual IReadOnlyList<EventFlowPlace>? testedAfterLoss => null;

    /// <summary>What a tester sees who joins; null where nothing can be asked for.</summary>
    public virtual IReadOnlyList<EventFlowPlace>? testedAfterJoining => null;

    /// <summary>Whether it is for the members of clubs, and so never among the events to pick from.</summary>
    public virtual bool isOfClubs => false;

    /// <summary>What the bound values call its icon.</summary>
    public virtual string iconName => name;

    /// <summary>Whether its icon alone is worth the panel.</summary>
    public virtual bool fillsPanel => true;

    /// <summary>The bound value that says whether the next won level wins something in it; null for none.</summary>
    public virtual string? milestoneName => name + "Milestone";

    /// <summary>Its two-step introduction; null for none.</summary>
    public virtual EventIntroNames? intro => null;

    /// <summary>How the reward popup calls it; an event that comes in as others do needs no name there.</summary>
    public virtual EventsType giver => EventsType.None;

    /// <summary>What testers read.</summary>
    public virtual string title =>
        string.Concat(type.ToString()
            .Select(static (letter, i) => i > 0 && char.IsUpper(letter) ? $" {char.ToLowerInvariant(letter)}" : $"{letter}"));

    /// <summary>The testers' command that begins it again.</summary>
    public virtual string resetCommand => "reset" + type;

    /// <summary>The testers' line that says how the server sees it.</summary>
    public virtual string statusLine => name + "Info";

    /// <summary>How its gift comes in.</summary>
    /// <param name="isContribution">Whether the gift is for the player's part in what their club has won.</param>
    /// <param name="place">The player's place, where there are several gifts.</param>
    public virtual GiftEntrance getGiftEntrance(bool isContribution, int place) => new("entry" + type);

    /// <summary>What puts it together, from its own folder; null where nothing does.</summary>
    public EventCompositionRoot? createRoot() => GetType().Assembly.GetTypes()
        .FirstOrDefault(one => one.Namespace == GetType().Namespace && one.IsSubclassOf(typeof(EventCompositionRoot))) is { } root
        ? (EventCompositionRoot)Activator.CreateInstance(root)!
        : null;

    protected static EventFlowPlace flow<TCondition, TFlow>() where TCondition : IEventFlowCondition where TFlow : IEventFlow =>
        new(typeof(TCondition), typeof(TFlow));
}
