namespace Velmora.Game.Ui.Popups;

/// <summary>A tap on the child "background" closes the popup.</summary>
public sealed class ClosablePopupBehavior : IPopupBackgroundBehavior
{
    private Button? _button;
    private BasePopup? _popup;

    public void execute(BasePopup popup)
    {
        _popup = popup;
        _button = popup.sceneObject.child("background")?.getOrAdd<Button>();
        _button?.click.add(close);
    }

    public void dispose() => _button?.click.remove(close);

    private void close()
    {
        if (_popup is { hasJustOpened: false })
            _popup.onCloseClicked();
    }
}
