using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>The search for clubs, outside the clubs' window.</summary>
public sealed class SearchGroupPopup : ClosablePopup
{
    public override void playAppearanceSoundEffect()
    {
    }
}
