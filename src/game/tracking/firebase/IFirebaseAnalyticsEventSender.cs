using Velmora.Game.Tracking.Events;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Firebase;

/// <summary>Tells Firebase Analytics of three moments as well. Each call returns at once.</summary>
public interface IFirebaseAnalyticsEventSender
{
    void sendFABoxUlockEvent(string? boxId);

    void sendFALevelEvent(TrackingComplexLevelData level, LevelEvent levelEvent);

    void sendFAPurchaseEvent(TrackingIAPData iapData);
}
