namespace Velmora.Game.Ui.Popups;

/// <summary>What a popup's own animations and its manager call.</summary>
public interface IPopup
{
    /// <summary>Fills the popup; called once each time it is shown, after the login.</summary>
    void setContentData();

    /// <summary>The end of the appearance.</summary>
    void appearanceComplete();
}
