namespace Velmora.Game.Ui.Popups;

/// <summary>A popup that a tap beside its panel closes.</summary>
public abstract class ClosablePopup : BasePopup
{
    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new ClosablePopupBehavior();
}
