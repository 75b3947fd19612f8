/*
 * Collects callbacks while the story dialogue is on screen and calls them, in the order they came,
 * when it has closed.
 */
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Story;

/// <inheritdoc cref="IDialogMonitor"/>
public sealed class DialogMonitor(Func<IPopupManager> getPopupManager) : IDialogMonitor
{
    private readonly List<Action?> _listeners = [];
    private StoryDialogPopup? _watched;

    public void ensureDialogsCompleted(Action? onComplete)
    {
        if (getPopupManager().getPopup<StoryDialogPopup>(false) is not { IsActiveOnScene: true } popup)
        {
            onComplete?.Invoke();
            return;
        }
        // Several callers may wait for one popup, but it is subscribed to once.
        if (_watched != popup)
            popup.hiddingCompleteCallback += onStoryDialogClosed;
        _watched = popup;
        _listeners.Add(onComplete);
    }

    private void onStoryDialogClosed()
    {
        // Copied and cleared first, so a listener may ask again without disturbing the loop, and
        // its new request is kept for the next close.
        var listeners = _listeners.ToArray();
        _listeners.Clear();
        foreach (var listener in listeners)
            listener?.Invoke();
    }
}
