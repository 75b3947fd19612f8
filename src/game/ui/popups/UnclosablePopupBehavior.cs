namespace Velmora.Game.Ui.Popups;

/// <summary>A tap beside the panel does nothing.</summary>
public sealed class UnclosablePopupBehavior : IPopupBackgroundBehavior
{
    public void execute(BasePopup popup)
    {
    }

    public void dispose()
    {
    }
}
