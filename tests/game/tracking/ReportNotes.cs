using Velmora.Game.Tracking;
using Report = Velmora.Game.Tracking.Tracking;

namespace Velmora.Tests.Game.Tracking;

/// <summary>Analytics that only note what is reported.</summary>
internal sealed class ReportNotes : ITrackingSystem
{
    public readonly List<string> all = [];

    public void disable()
    {
    }

    public void addEvent(TrackingEvent _event)
    {
    }

    public void saveData()
    {
    }

    public void saveEvents()
    {
    }

    public void resetData()
    {
    }

    public int getSessionId() => 0;

    public void Invoke(Report type, TrackingParam value) => all.Add($"{type} {value}");
}
