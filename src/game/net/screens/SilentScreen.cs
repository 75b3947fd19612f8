using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Net.Screens;

/// <summary>A screen that the game puts up by itself: it comes and goes without a sound, and no tap beside it closes it.</summary>
public abstract class SilentScreen : UnclosablePopup
{
    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }
}
