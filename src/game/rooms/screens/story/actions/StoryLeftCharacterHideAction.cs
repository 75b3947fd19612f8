namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets the character at the left leave.</summary>
public sealed class StoryLeftCharacterHideAction : StoryCharacterHideActionBase
{
    [Field] private StorySide.TRIGGER _direction;

    protected override Task hideCharacter(StoryDialogPopup popup) => StorySide.left.hide(popup, _direction);
}
