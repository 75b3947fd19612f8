using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Crystals came in.</summary>
public sealed class CrystalsGainedEvent(int sessionId, int levelId, int levelVersion)
    : CurrencyEvent(TrackingEventType.CRYSTALS_GAINED, sessionId, levelId, levelVersion)
{
    public int crystalsGained, crystalsBalance;
    public CurrencyGainedSource source;

    protected override void fill(TrackingCurrencyData data) =>
        (crystalsGained, crystalsBalance, source) = (data.crystalsGained, data.crystalsBalance, data.currencyGainedSource);
}
