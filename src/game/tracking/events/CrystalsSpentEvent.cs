using Velmora.Game.Core.Json;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Crystals were paid.</summary>
public sealed class CrystalsSpentEvent(int sessionId, int levelId, int levelVersion)
    : CurrencyEvent(TrackingEventType.CRYSTALS_SPENT, sessionId, levelId, levelVersion)
{
    public string? source;
    public CurrencySpentReason spentReason;
    public int crystalsSpent, crystalsBalance;
    [OmitNull] public PurchaseEventAdditionalData? additionalData;

    protected override void fill(TrackingCurrencyData data) => (source, spentReason, crystalsSpent, crystalsBalance, additionalData) =
        (data.source, data.currencySpentReason, data.crystalsSpent, data.crystalsBalance, data.additionalData);
}
