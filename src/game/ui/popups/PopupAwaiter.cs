namespace Velmora.Game.Ui.Popups;

/// <inheritdoc/>
public sealed class PopupAwaiter(Func<IPopupManager> getPopupManager) : IPopupAwaiter
{
    private readonly Dictionary<Action, List<BasePopup>> _popupstoAwait = [];

    /// <inheritdoc/>
    public void awaitPopups(IEnumerable<Type> popupsToAwait, Action allPopupsClosed)
    {
        var waiting = _popupstoAwait[allPopupsClosed] = [];
        foreach (var type in popupsToAwait)
        {
            if (getPopupManager().getPopup(type) is not { isActiveAndEnabled: true } popup)
                continue;
            waiting.Add(popup);
            popup.closeCallback += onPopupClosed;
        }
        if (waiting.Count > 0)
            return;
        _popupstoAwait.Remove(allPopupsClosed);
        allPopupsClosed();
    }

    private void onPopupClosed(BasePopup popup)
    {
        foreach (var (allPopupsClosed, waiting) in _popupstoAwait.ToArray())
        {
            if (!waiting.Remove(popup))
                continue;
            popup.closeCallback = (popup.closeCallback - onPopupClosed)!;
            if (waiting.Count > 0)
                continue;
            _popupstoAwait.Remove(allPopupsClosed);
            allPopupsClosed();
        }
    }
}
