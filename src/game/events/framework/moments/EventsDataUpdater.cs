using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>Tells the events that count levels of each win and loss, and asks for their status when the room is loaded.</summary>
public sealed class EventsDataUpdater : IEventsDataUpdater
{
    [InjectFromServiceLocator] private readonly IModel _model = null!;
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly ISceneLoader _sceneLoader = null!;
    [InjectFromServiceLocator] private readonly IEventManager _eventManager = null!;

    /// <summary>Each event translates it into its own action.</summary>
    public enum RequestType
    {
        STATUS = 0,
        LOSE = 1,
        WIN = 2,
    }

    private bool isSpecialLevel =>
        _model.getContext<LevelComplexityContext>(LevelComplexityContext.NAME) is { isSpecialLevel: true };

    /// <summary>Never fails, and doesn't wait long.</summary>
    public Task sendLevelLostRequests() => isSpecialLevel ? Task.CompletedTask : sendRequests(RequestType.LOSE).patiently();

    [OnFieldsInjected]
    private void onInitialized()
    {
        _eventManager.addListener(GameSceneEvents.LevelWon, onLevelWon);
        _sceneLoader.onSceneLoaded += onSceneLoaded;
    }

    private void onLevelWon()
    {
        if (!isSpecialLevel)
            sendRequests(RequestType.WIN).forget();
    }

    private void onSceneLoaded(Scenes scene)
    {
        if (scene == Scenes.RoomScene)
            sendRequests(RequestType.STATUS).forget();
    }

    private Task sendRequests(RequestType request) =>
        Task.WhenAll([.. _events.inOrderOf(static places => places.report).Where(isAvailable).Select(one => one.reportAsync(request))]);

    private bool isAvailable(LiveEvent one) =>
        _events.unlocked.Contains(one) && _eventsDataHolder.getEventData(one.type) is { activated: true, available: true } status
        && one.wantsReports(status);
}
