using static Velmora.Game.Core.Constants.GameVisualConstants;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Opens the dialogue and frames it with the stripes of a cut-scene.</summary>
public sealed class ShowCutsceneStripesAction : StoryAction
{
    private const float kDelayToShowStripes = 0.5f;

    protected override void onEnter()
    {
        var popup = StoryDialogPopup.open();
        popup.AddOnShownCutsceneListener(finish);
        var delay = World.current.delays.add(kDelayToShowStripes, false, static () => RoomScreens.storyDialog?.trigger = SHOW_TRIGGER_KEY);
        afterwards(() =>
        {
            delay.cancel();
            popup.RemoveOnShownCutsceneListener(finish);
        });
    }
}
