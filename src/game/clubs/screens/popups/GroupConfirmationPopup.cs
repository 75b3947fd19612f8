using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>Asks before something that can't be undone in a club.</summary>
public sealed class GroupConfirmationPopup : ClosablePopup
{
    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }
}
