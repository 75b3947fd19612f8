namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the cat has fallen and got her lives back.</summary>
public sealed class KittyRisePenaltyFlowCondition : KittyRiseFlowCondition
{
    /// <summary>A climb that has ended hears of no more levels, and keeps the figures of its last one.</summary>
    public override bool isActive() => isUnlocked && data is { lives: KittyRiseData.MAX_LIVES, previousLives: not KittyRiseData.MAX_LIVES }
        && data.totalProgression < data.previousTotalProgression && !_expirationMonitor.isExpired();
}
