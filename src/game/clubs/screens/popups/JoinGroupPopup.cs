using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>The preview of a club, outside the clubs' window.</summary>
public sealed class JoinGroupPopup : ClosablePopup
{
    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }
}
