using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens;

/// <summary>Finds the moment, after the room has been loaded, at which the game may ask the player something of its own accord.</summary>
public sealed class QuietMoment : IDisposable
{
    /// <summary>One flow that ends often leaves a breath before the next begins.</summary>
    private const double SECONDS_OF_QUIET = 1;

    /// <summary>Two questions in a row would keep the player from the room: the second waits for the next visit.</summary>
    private static readonly Shared<bool> _hasAsked = new();

    private readonly IServiceLocator _services;
    private readonly Func<bool> _isDue;
    private readonly Action _ask;
    private int _visit;

    /// <param name="services">The game's services.</param>
    /// <param name="isDue">Asked when the room has been loaded, and again at that moment.</param>
    /// <param name="ask">Called at most once for each load of the room, and not after another question.</param>
    public QuietMoment(IServiceLocator services, Func<bool> isDue, Action ask)
    {
        (_services, _isDue, _ask) = (services, isDue, ask);
        services.getService<ISceneLoader>().onSceneLoaded += onSceneLoaded;
        onSceneLoaded(services.getService<ISceneLoader>().currentScene);
    }

    private bool isDailyLuckOver =>
        _services.getService<IPopupConflictsMonitor>().dailyLuckFlowEnded
        || !_services.getService<IFeatureStatusProvider>().isFeatureUnlocked(GameFeatures.DAILY_LUCK);

    private bool isQuiet => isDailyLuckOver && _services.hasService<EventStage>() && _services.getService<EventStage>().isRoomQuiet;

    public void Dispose()
    {
        _visit++;
        _services.getService<ISceneLoader>().onSceneLoaded -= onSceneLoaded;
    }

    private void onSceneLoaded(Scenes scene)
    {
        _visit++;
        _hasAsked.value = false;
        if (scene == Scenes.RoomScene && _isDue())
            wait(_visit).forget();
    }

    private async Task wait(int visit)
    {
        var clock = World.current.clock;
        var lastBusy = clock.realTime;
        do
        {
            await Delay.until(() =>
            {
                if (visit == _visit && !isQuiet)
                    lastBusy = clock.realTime;
                return clock.realTime - lastBusy >= SECONDS_OF_QUIET;
            });
        }
        // Another question may have taken the same moment.
        while (visit == _visit && !isQuiet);
        if (visit != _visit || _hasAsked.value || !_isDue())
            return;
        _hasAsked.value = true;
        _ask();
    }
}
