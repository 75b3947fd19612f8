using Velmora.Game.Core.Sound;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level;

/// <summary>Says for a moment that the level goes on.</summary>
public sealed class MovesAddedPopup : UnclosablePopup
{
    /// <summary>Called at the end of its animation.</summary>
    public void animationEnded()
    {
        SoundManager.play(UISoundKeys.SECTION_CLOSE);
        // The popup manager has to hear of it, or the room would wait for this popup for ever.
        hiddingComplete();
    }

    protected override void onCreated()
    {
        SoundManager.play(UISoundKeys.SECTION_OPEN);
        base.onCreated();
    }
}
