namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the cat has fallen and got her lives back.</summary>
public sealed class KittyRisePenaltyFlowCondition : KittyRiseFlowCondition
{
    /// <summary>Play-back leaves one state behind, so that a fall is not shown again where nothing is heard of the next level.</summary>
    private bool isUnseen => _playerPersistenceManager.player.kittyRiseSaveData.history.Count > 1;

    /// <summary>A climb that has ended hears of no more levels, and keeps the figures of its last one.</summary>
    public override bool isActive() =>
        isUnlocked && isUnseen && data is { lives: KittyRiseData.MAX_LIVES, previousLives: not KittyRiseData.MAX_LIVES }
        && data.totalProgression < data.previousTotalProgression && !_expirationMonitor.isExpired();
}
