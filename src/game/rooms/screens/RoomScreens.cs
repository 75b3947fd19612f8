using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens;

/// <summary>Short ways to what the room's screens and story work with.</summary>
internal static class RoomScreens
{
    public static IModel model => GameSession.getModel();

    public static IPopupManager popups => GameSession.Instance!.getPopupManager();

    public static SceneUIContext? sceneUI => GameSession.getModel()?.getContext<SceneUIContext>(SceneUIContext.NAME);

    public static RoomUIContext? roomUI => GameSession.getModel()?.getContext<RoomUIContext>(RoomUIContext.NAME);

    public static T service<T>() where T : class => GameSession.getServiceLocator().getService<T>();
}
