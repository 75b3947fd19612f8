using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Screens.Selection;

namespace Velmora.Spare.Rooms;

/// <summary>Hears the animation in which a room's card is unveiled. No template has it today.</summary>
public sealed class RoomItemAnimationHandler : Component
{
    [Field] private SceneObject? _revealed;
    [Field] private SceneObject? _unrevealed;

    public void enableObjects()
    {
        _revealed?.setActive(true);
        _unrevealed?.setActive(true);
    }

    public void disableUnreveald() => _unrevealed?.setActive(false);

    public void onSwapAnimationStarted() => letClose(false);

    public void onSwapAnimationEnded() => letClose(true);

    private static void letClose(bool isAllowed) =>
        GameSession.getModel()?.getContext<RoomsContext>(RoomsContext.NAME)?.closeBtnInteractable = isAllowed;
}
