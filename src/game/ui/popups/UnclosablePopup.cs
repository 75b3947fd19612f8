namespace Velmora.Game.Ui.Popups;

/// <summary>A popup that stays until its own buttons or the game close it.</summary>
public abstract class UnclosablePopup : BasePopup
{
    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new UnclosablePopupBehavior();
}
