using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Framework;

/// <summary>Lets the events have the screen one at a time. While a flow plays, only its popups can be touched.</summary>
public sealed class EventStage
{
    private int _playing;

    public static IPopupManager popups => GameSession.Instance?.getPopupManager() ?? new NullObjectPopupManager();

    public bool isBusy => _playing > 0;

    /// <summary>Whether the player looks at the room, with nothing over it and no level running.</summary>
    public bool isRoomFree =>
        !isBusy && RoomSceneManager.findInstance() is { isRoomInited: true, isLevelOnStage: false } && !popups.isAnyPopupActive();

    /// <summary>Whether a window may open there by itself: neither a story nor furniture brings one.</summary>
    public bool isRoomQuiet => isRoomFree && !RoomUIManager.isInDialogs() && !RoomUIManager.isGreetingAwaited
        && RoomSceneManager.findInstance() is { isFurnishing: false };

    private bool isLobbyFree => !isBusy && SceneSwitcher.current == nameof(Scenes.Lobby)
        && popups is var windows and not NullObjectPopupManager && !windows.isAnyPopupActive();

    /// <summary>
    /// For a window that comes late or unasked: ends when nothing is in its way, in the room or in the lobby. It has to open, or a scene
    /// has to play, at once then, so that whatever else waits here goes on waiting.
    /// </summary>
    public Task untilQuiet() => FlowWaits.until(() => isRoomQuiet || isLobbyFree);

    /// <inheritdoc cref="untilQuiet"/>
    public async Task playWhenQuiet(Func<Task> scene)
    {
        await untilQuiet();
        await play(scene);
    }

    public Task play(IEventFlow flow) => play(flow.executeAsync);

    public async Task play(Func<Task> scene)
    {
        setPlaying(_playing + 1);
        try
        {
            await scene();
        }
        finally
        {
            setPlaying(_playing - 1);
        }
    }

    /// <summary>For a press on an icon or a button: nothing happens while something else plays.</summary>
    public void playIfFree(Func<Task> scene)
    {
        if (!isBusy)
            play(scene).forget();
    }

    private void setPlaying(int count)
    {
        _playing = count;
        EventsHub.find()?.setShielded(isBusy);
    }
}
