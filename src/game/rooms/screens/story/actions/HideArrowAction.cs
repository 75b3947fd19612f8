using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Takes the arrow from a button.</summary>
public sealed class HideArrowAction : InstantAction, INamesContent
{
    [Field] public ToShow toHide = ToShow.BOX_BUTTON;

    /// <summary>Each means the arrow that is shown under the same number.</summary>
    public enum ToShow
    {
        BOX_BUTTON = 1,
        PALETTE_BUTTON = 2,
        PLAY_BUTTON = 3,
        VARIATIVE_POPUP = 4,
        BOX_3D_ICON = 5,
        PALETTE_ICON = 6,
        BLUEPRINT_BUTTON = 7,
        ROOM_SELECTION = 8,
        CLASS_PROJECT = 9,
        SPECIAL_PROJECT = 10,
        BLUEPRINT_CLOSE_BUTTON = 11,
    }

    public string? problem => RoomUIContext.arrowOf((ShowArrowAction.ToShow)toHide) == null ? $"no arrow stands at {toHide}" : null;

    protected override void act() => RoomScreens.roomUI!.hideArrowFor(toHide);
}
