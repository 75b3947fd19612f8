/*
 * Mirrors the current level record into public fields on each frame. The arrays are the record's
 * own and not copies, so a change made to them here would change the record. Without a tracking
 * system or level data the last values stay.
 */
namespace Velmora.Game.Tracking.State;

/// <summary>Shows a developer who inspects the level's scene what analytics know of the attempt.</summary>
public sealed class TestTargets : Component
{
    /// <summary>
    /// The completion fields further down hold the goals' counters, which is what is still left.
    /// </summary>
    public int[] inGameBoosters = [];
    public int[] preLevelBoosters = [];
    public int movesLimit, movesMade;
    public int target1, target2, target3;
    public int target1Completion, target2Completion, target3Completion;

    protected override void onFrame()
    {
        if (TrackingSystem.Instance?.container.levelData is not { } level)
            return;
        (inGameBoosters, preLevelBoosters, movesLimit, movesMade) =
            (level.inGameBoosters, level.boosters, level.CountOfMoves, level.movesMade);
        (target1, target2, target3) = (level.target1Goal, level.target2Goal, level.target3Goal);
        (target1Completion, target2Completion, target3Completion) = (level.target1Counter, level.target2Counter, level.target3Counter);
    }
}
