/*
 * Makes work wait for daily luck in two separate ways. The callback left with onEventPopupRelease
 * fills a single slot, which onDailyLuckStatusUpdate empties once the popup it finds has hidden,
 * or at once if there is none. Callbacks given to ensureDailyLuckFlowEnded queue up instead, until
 * endDailLuckFlow runs them together.
 */
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Luck.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <inheritdoc/>
public sealed class PopupConflictsMonitor(Func<IPopupManager> getPopupManager) : IPopupConflictsMonitor
{
    private readonly List<Action?> _listeners = [];
    /// <summary>
    /// One slot: a later callback replaces one that is still waiting.
    /// </summary>
    private Action? _listener;
    private bool _isListened;

    /// <inheritdoc/>
    public bool dailyLuckFlowEnded { get; private set; }

    /// <inheritdoc/>
    public void onDailyLuckStatusUpdate(bool value, bool extended)
    {
        if (!value && !_isListened)
        {
            release();
            return;
        }
        BasePopup? popup = extended
            ? getPopupManager().getPopup<UniversalRewardPopup>(true)
            : getPopupManager().getPopup<DailyLuckUniversalPopup>(true);
        if (popup == null)
        {
            release();
            return;
        }
        _isListened = true;
        popup.hiddingCompleteCallback += onHidden;

        void onHidden()
        {
            popup.hiddingCompleteCallback = (popup.hiddingCompleteCallback - onHidden)!;
            _isListened = false;
            release();
        }
    }

    /// <inheritdoc/>
    public void onEventPopupRelease(Action onComplete) => _listener = onComplete;

    /// <inheritdoc/>
    public void ensureDailyLuckFlowEnded(Action? onEnded)
    {
        if (dailyLuckFlowEnded)
            onEnded?.Invoke();
        else
            _listeners.Add(onEnded);
    }

    /// <inheritdoc/>
    public void startDailLuckFlow() => dailyLuckFlowEnded = false;

    /// <inheritdoc/>
    public void endDailLuckFlow()
    {
        // Set before the callbacks run, so one that asks again is answered at once instead of
        // being queued.
        dailyLuckFlowEnded = true;
        // Copied and cleared first, so a callback may start a new flow and queue for its end.
        var released = _listeners.ToArray();
        _listeners.Clear();
        foreach (var listener in released)
            listener?.Invoke();
    }

    private void release()
    {
        var released = _listener;
        // Emptied before the call, so a callback may leave a successor, and a second release does
        // nothing.
        _listener = null;
        released?.Invoke();
    }
}
