using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>Offers all badges for a club.</summary>
public sealed class GroupSelectBadgePopup : UnclosablePopup
{
    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }
}
