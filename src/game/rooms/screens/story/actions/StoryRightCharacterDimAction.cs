namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Takes the bubble from the character at the right, who steps back into the shade.</summary>
public sealed class StoryRightCharacterDimAction : StoryCharacterHideActionBase
{
    protected override Task hideCharacter(StoryDialogPopup popup) => unlessHurried(StorySide.right.dim(popup));
}
