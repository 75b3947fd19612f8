/*
 * Freezes the state of a running level at the moment of a purchase, so that play can go on without
 * altering it.
 */
namespace Velmora.Game.Tracking.State;

/// <summary>How a level stood when something was bought in it.</summary>
public sealed class PurchaseEventAdditionalData
{
    public int movesMade;
    /// <summary>
    /// Comes from CountOfMoves, which can be changed after loading, and not from the level record's
    /// own movesLimit.
    /// </summary>
    public int movesLimit;
    public int target1, target2, target3;
    public int leftToCompletionTarget1, leftToCompletionTarget2, leftToCompletionTarget3;
    public int[] preLevelBoosters = [];
    public int[] inGameBoosters = [];

    /// <summary>
    /// The booster arrays are copied because the level record goes on counting in its own.
    /// </summary>
    public static PurchaseEventAdditionalData of(TrackingLevelData level) => new()
    {
        movesMade = level.movesMade,
        movesLimit = level.CountOfMoves,
        target1 = level.target1Goal,
        target2 = level.target2Goal,
        target3 = level.target3Goal,
        leftToCompletionTarget1 = level.target1Counter,
        leftToCompletionTarget2 = level.target2Counter,
        leftToCompletionTarget3 = level.target3Counter,
        preLevelBoosters = [.. level.boosters],
        inGameBoosters = [.. level.inGameBoosters],
    };
}
