using Velmora.Game.App.Session;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>What a won special level does for the room: its keepsake is the player's at once, and is offered when they are back.</summary>
public static class SpecialItemWin
{
    /// <summary>Called with the win itself, and saved with it, so that no quit loses the keepsake.</summary>
    public static void keep()
    {
        var item = GameSession.service<ISpecialItemDataProvider>();
        if (item.getCurrentItemID().Length == 0)
            return;
        RoomScreens.rooms?.addSpecialItemToCurrentRoom(item.getCurrentItemID(), item.getCurrentIndex());
    }

    /// <summary>Called when the presentation is over.</summary>
    public static void reveal() => RoomSceneManager.findInstance(static scene => scene.run(pressBoxButton()));

    private static IEnumerator<Wait> pressBoxButton()
    {
        yield return Wait.until(static () => World.current.find<RoomPrefab>() != null);
        RoomScreens.model.getContext<LevelComplexityContext>(LevelComplexityContext.NAME)?.updateLevelData();
        World.current.find<ButtonToShowBox>()?.clicked();
    }
}
