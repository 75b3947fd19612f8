using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Level;

/// <summary>Tells that a level is lost, and offers to try again.</summary>
public sealed class FailLevelPopup : BasePopup
{
    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new UnclosablePopupBehavior();
}
