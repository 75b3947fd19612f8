/*
 * Carries the results of a finished attempt to LevelEvent and the Firebase sender. It is almost
 * purely a holder of values, and LevelEvent copies most of them under the same names. The arrays
 * start at full length with zeros, so they can be indexed by type without a check.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Tracking.State;

/// <summary>All that is told of one attempt at a level when it has ended.</summary>
public sealed class TrackingComplexLevelData : ITrackingData
{
    /// <summary>
    /// LevelEvent makes no event while this is 0 or less.
    /// </summary>
    public int index;
    public int levelVersion;
    public int countOfMoves;
    public float playTime;
    public int[] totalBoosters = new int[BOOSTER_TYPES];
    public int[] totalTargets = new int[LevelTargets.MOST_TARGETS];
    public int totalUsedHammers;
    public bool noMovesLeft;
    public int[] inGameBoosters = new int[BOOSTER_TYPES];
    public int totalMovesLeft;
    public int totalMovesBooster;
    public int usedDebugPanelCount;
    public float target1Percentage, target2Percentage, target3Percentage;
    public int movesLimit;
    public int overallAlgorithmBonusPercents, dateAlgorithmBonus, looseInRowAlgorithmBonus, winInRowAlgorithmBonus,
        addMovesOnPreFailAlgorithmBonus, boosterPenalty;
    [OmitNull] public List<int> preFailCurrencyState = [];
    /// <summary>
    /// Holds only the marks that were reached; LevelEvent adds zeros for the rest.
    /// </summary>
    [OmitNull] public Dictionary<float, TargetsProgressionInfo> targetsProgression = [];
    [OmitNull] public LevelInventory inventory = new();
    public int autoFillTotalCount, autoFillBombCount, autoFillRainbowCount, autoFillGliderCount, autoFillHorizontalRocket,
        autoFillVerticalRocket;
    public int combos, boosterBonusChargeCount, boosterBonusPointsCollected;
    /// <summary>
    /// Reported by LevelEvent as birdieFeederBonusActive.
    /// </summary>
    public bool birdieBountyBonusActive;
    public bool special;
    public int roomId;
    public List<int>? boosterBonusMovesLeft;
    /// <summary>
    /// What remains of each goal is not kept here; LevelEvent adds it through withLeft.
    /// </summary>
    public TrackingInitialLevelData? target1, target2, target3;

    public void setInventory(LevelInventory levelInventory) => inventory = levelInventory;
}
