using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Brings in a button that the player sees for the first time.</summary>
public sealed class FirstTimeIntroduceUIElementAction : InstantAction
{
    [Field] private UIElement _element;

    protected override void act() => RoomScreens.sceneUI?.showFirstTimeIntroduceAnimation(_element);
}
