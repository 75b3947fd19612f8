namespace Velmora.Game.Tracking.Triggers;

/// <summary>The player leaves while a win is being shown.</summary>
public sealed class CoinsGainedTriggerPoint : TrackingEventTriggerPoint
{
    private bool _isWinflowStarted;

    public void onWinflowStarted() => _isWinflowStarted = true;

    public void onWinflowComplete() => _isWinflowStarted = false;

    public void onApplicationSuspent()
    {
        if (_isWinflowStarted)
            fire();
    }
}
