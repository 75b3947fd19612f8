namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Empties the strip of pictures over the dialogue.</summary>
public sealed class StoryImagesHideAction : InstantAction
{
    protected override void act()
    {
        var popup = StoryDialogPopup.open();
        while (popup.scrollContent.childCount > 0)
            popup.scrollContent.child(0).sceneObject.destroy();
        popup.scrollObject.setActive(false);
    }
}
