/*
 * Keeps a snapshot of the goals for each tracked share of the moves.
 */
namespace Velmora.Game.Tracking.State;

/// <inheritdoc cref="ITargetsProgressionUpdater"/>
public sealed class TargetsProgressionUpdater : ITargetsProgressionUpdater
{
    public static ReadOnlySpan<float> percentageToTrack => [0.25f, 0.5f, 0.75f];

    public void updateTargetsProgression(TrackingLevelData level)
    {
        // Only the first call at or past a mark writes it: with 20 moves, 0.25 is due at the
        // fifth. A jump over several marks gives them equal values. Without the zero check, the
        // float division could yield infinity and pass them all.
        foreach (var share in percentageToTrack)
            if (level.CountOfMoves != 0 && share <= (float)level.movesMade / level.CountOfMoves
                && !level.targetsProgression.ContainsKey(share))
                level.targetsProgression[share] = TargetsProgressionInfo.of(level);
    }
}
