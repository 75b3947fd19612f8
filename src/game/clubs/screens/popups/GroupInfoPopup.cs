using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>Shows the player's own club.</summary>
public sealed class GroupInfoPopup : ClosablePopup
{
    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }
}
