using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Shows a button or a meter.</summary>
public sealed class ShowUIElementAction : InstantAction
{
    [Field] private UIElement _element;

    protected override void act() => RoomScreens.sceneUI?.showHideUIElementFSM(new ActionArguments(_element, true));
}
