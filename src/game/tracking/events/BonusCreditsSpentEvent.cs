using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Bonus credits were paid.</summary>
public sealed class BonusCreditsSpentEvent(int sessionId, int levelId, int levelVersion)
    : CurrencyEvent(TrackingEventType.BONUS_CREDITS_SPENT, sessionId, levelId, levelVersion)
{
    public int bonusProjectId, bonusCreditsSpent, bonusCreditsBalance;

    protected override void fill(TrackingCurrencyData data) =>
        (bonusCreditsSpent, bonusCreditsBalance) = (data.bonusCreditsSpent, data.bonusCreditsBalance);
}
