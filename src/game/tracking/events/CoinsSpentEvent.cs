using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Coins were paid, as a rule for a box.</summary>
public sealed class CoinsSpentEvent(int sessionId, int levelId, int levelVersion, TrackingRoomData? room)
    : CurrencyEvent(TrackingEventType.COINS_SPENT, sessionId, levelId, levelVersion)
{
    public int roomId = room?.roomId ?? 0;
    public int roomOrder = room?.roomOrder ?? 0;
    public string? boxId = room?.boxId;
    public int coinsSpent, coinsBalance;

    protected override void fill(TrackingCurrencyData data) => (coinsSpent, coinsBalance) = (data.coinsSpent, data.coinsBalance);
}
