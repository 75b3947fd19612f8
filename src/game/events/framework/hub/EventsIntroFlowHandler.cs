using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Tells the icons which events are still at their preface, and moves an intro on when its icon is pressed.</summary>
public sealed class EventsIntroFlowHandler : DataContext
{
    public const string NAME = "eventsIntro";

    private readonly IPlayerPersistenceManager _playerPersistenceManager;
    private readonly LiveEvents _events;

    public EventsIntroFlowHandler(IPlayerPersistenceManager playerPersistenceManager, LiveEvents events, ISceneLoader sceneLoader)
    {
        (_playerPersistenceManager, _events) = (playerPersistenceManager, events);
        events.onExpired += updateIntroActive;
        sceneLoader.onSceneLoaded += _ => updateIntroActive();
        updateIntroActive();
        foreach (var one in LiveEvents.profiles)
            if (one.intro is { } intro)
                this[intro.press] = () => moveOn(one.type, intro);
    }

    public void updateIntroActive()
    {
        foreach (var intro in LiveEvents.profiles.Select(static one => one.intro).OfType<EventIntroNames>())
            this[intro.preface] = intro.hasPreface && intro.getRecord(_playerPersistenceManager.player).isPrefaceIntro();
    }

    private void moveOn(GameEventType type, EventIntroNames intro)
    {
        if (_events.find(type)?.expirationMonitor.isExpired() != false)
            return;
        intro.getRecord(_playerPersistenceManager.player).setStartingIntroMode();
        updateIntroActive();
    }
}
