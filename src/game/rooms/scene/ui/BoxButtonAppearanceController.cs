using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>Tells the box button whether there is still something to open.</summary>
public sealed class BoxButtonAppearanceController : Component
{
    internal static void update(RoomSceneManager scene) =>
        GameSession.getModel()
            .getContext<SceneUIContext>(SceneUIContext.NAME)?.setBoxButtonCompleted(!scene.roomDataManager.areAllItemsOpened());

    protected override void onFirstFrame() => RoomSceneManager.findInstance(scene =>
    {
        scene.roomInited += () => update(scene);
        scene.roomComplete += () => update(scene);
        if (scene.isRoomInited)
            update(scene);
    });
}
