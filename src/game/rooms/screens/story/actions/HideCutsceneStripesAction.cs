using Velmora.Game.Core.Constants;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Takes the stripes of a cut-scene away.</summary>
public sealed class HideCutsceneStripesAction : StoryAction
{
    protected override void onEnter()
    {
        // They have gone with their dialogue, and nothing would report their end.
        if (StoryDialogPopup.find() is not { IsActiveOnScene: true, isHidingNow: false } popup)
        {
            finish();
            return;
        }
        popup.AddOnHideCutsceneListener(finish);
        afterwards(() => popup.RemoveOnHideCutsceneShownListener(finish));
        RoomScreens.storyDialog?.trigger = GameVisualConstants.HIDE_TRIGGER_KEY;
    }
}
