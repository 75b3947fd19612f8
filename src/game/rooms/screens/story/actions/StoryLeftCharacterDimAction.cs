namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Takes the bubble from the character at the left, who steps back into the shade.</summary>
public sealed class StoryLeftCharacterDimAction : StoryCharacterHideActionBase
{
    protected override Task hideCharacter(StoryDialogPopup popup) => unlessHurried(StorySide.left.dim(popup));
}
