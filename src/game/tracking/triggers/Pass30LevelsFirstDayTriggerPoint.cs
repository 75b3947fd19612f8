using Velmora.Game.Core.Time;

namespace Velmora.Game.Tracking.Triggers;

/// <summary>The thirtieth level is won within a day of the installation.</summary>
public sealed class Pass30LevelsFirstDayTriggerPoint(Func<int> getInstallTime, Func<int> getCurrentTime) : TrackingEventTriggerPoint
{
    private const int LEVEL = 30;

    public void levelCompleted(int levelNumber)
    {
        if (levelNumber == LEVEL && getCurrentTime() - getInstallTime() <= TimeUtils.SECONDS_IN_A_DAY)
            fire();
    }
}
