using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Points at a button with an arrow.</summary>
public sealed class ShowArrowAction : InstantAction, INamesContent
{
    [Field] public ToShow toShowOn = ToShow.BOX_BUTTON;

    /// <summary>Seconds; 0 shows it until it is hidden.</summary>
    [Field] public float timeToShow = 3;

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
        PLACEHOLDER = 10,
        BLUEPRINT_CLOSE_BUTTON = 11,
        NEXT_ITEMS_BUTTON = 12,
        SHOW_FULL_ROOM = 13,
    }

    public string? problem => RoomUIContext.arrowOf(toShowOn) == null ? $"no arrow stands at {toShowOn}" : null;

    protected override void act() => RoomScreens.roomUI!.showArrowFor(timeToShow, toShowOn);
}
