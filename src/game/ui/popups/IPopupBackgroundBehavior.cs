namespace Velmora.Game.Ui.Popups;

/// <summary>What a tap beside a popup's panel does.</summary>
public interface IPopupBackgroundBehavior
{
    void execute(BasePopup popup);

    void dispose();
}
