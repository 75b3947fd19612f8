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
        addPress("onBfIconPressed", GameEventType.BirdieBounty, static player => player.birdieBountyData);
        addPress("onSeIconPressed", GameEventType.StarsEvent, static player => player.starsEventData);
        addPress("onCqIconPressed", GameEventType.ClubQuest, static player => player.clubQuestData);
        addPress("onDcIconPressed", GameEventType.DesignersCup, static player => player.designersCup);
        addPress("onKrIconPressed", GameEventType.KittyRise, static player => player.kittyRiseSaveData);
    }

    public void updateIntroActive()
    {
        var player = _playerPersistenceManager.player;
        this["birdieFeederPrefaceActive"] = player.birdieBountyData.isPrefaceIntro();
        this["starsEventPrefaceActive"] = player.starsEventData.isPrefaceIntro();
        this["clubQuestPrefaceActive"] = player.clubQuestData.isPrefaceIntro();
        this["designersCupPrefaceActive"] = false;
        this["kittyRisePrefaceActive"] = player.kittyRiseSaveData.isPrefaceIntro();
    }

    private void addPress(string command, GameEventType type, Func<PlayerData, IEventIntro> getRecord) => this[command] = () =>
    {
        if (_events.find(type)?.expirationMonitor.isExpired() != false)
            return;
        getRecord(_playerPersistenceManager.player).setStartingIntroMode();
        updateIntroActive();
    };
}
