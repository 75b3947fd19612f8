using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Gives a button or a meter its colours back.</summary>
public sealed class EnableUIElement : InstantAction
{
    [Field] private UIElement _element;

    protected override void act() => RoomScreens.sceneUI?.enableUIElementFSM(_element);
}
