using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Greys a button or a meter out.</summary>
public sealed class DisableUIElement : InstantAction
{
    [Field] private UIElement _element;

    protected override void act() => RoomScreens.sceneUI?.disableUIElementFSM(_element);
}
