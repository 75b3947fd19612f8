namespace Velmora.Game.Ui.Popups;

/// <summary>Keeps popups that open by themselves from covering the reward of the day.</summary>
public interface IPopupConflictsMonitor
{
    /// <summary>Lets the popup of an event go on: at once, or when the reward that is about to show has hidden.</summary>
    /// <param name="value">Whether a reward is about to show.</param>
    /// <param name="extended">Whether it shows in the popup for all rewards.</param>
    void onDailyLuckStatusUpdate(bool value, bool extended);

    /// <summary>Keeps what an event popup wants to do until it may. The last one who asks counts.</summary>
    void onEventPopupRelease(Action onComplete);

    /// <summary>Calls back once the reward of the day is over.</summary>
    void ensureDailyLuckFlowEnded(Action? onEnded);

    void startDailLuckFlow();

    void endDailLuckFlow();

    bool dailyLuckFlowEnded { get; }
}
