namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets the character at the right leave.</summary>
public sealed class StoryRightCharacterHideAction : StoryCharacterHideActionBase
{
    [Field] private StorySide.TRIGGER _direction;

    protected override Task hideCharacter(StoryDialogPopup popup) => StorySide.right.hide(popup, _direction);
}
