using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Coins came in.</summary>
public sealed class CoinsGainedEvent(int sessionId, int levelId, int levelVersion)
    : CurrencyEvent(TrackingEventType.COINS_GAINED, sessionId, levelId, levelVersion)
{
    public int coinsGained, coinsBalance;
    public CurrencyGainedSource source;

    protected override void fill(TrackingCurrencyData data) =>
        (coinsGained, coinsBalance, source) = (data.coinsGained, data.coinsBalance, data.currencyGainedSource);
}
