/*
 * Turns the record of an ended attempt into the event that reports it. FillEvent lets only a
 * record with a real level number through to the base class, which leads to fill; that copies the
 * plain values itself and leaves boosters, goals and refilling help to three helpers. Two sources
 * meet here: nearly everything comes from the TrackingComplexLevelData, but what is left of each
 * goal is read from the TrackingLevelData given to the constructor. The outcome is not part of the
 * record, so levelStatus has to be set from outside.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>An attempt at a level has ended.</summary>
public sealed class LevelEvent(int sessionId, TrackingLevelData levelData)
    : FilledEvent<TrackingComplexLevelData>(TrackingEventType.LEVEL, sessionId)
{
    public int index, levelVersion, roomId;
    public LevelStatus levelStatus;
    public double playTime;
    public int[] boosters = [], inGameBoosters = [];
    public int movesLeft, movesBooster, movesLimit, usedDebugPanelCount;
    public float target1Percentage, target2Percentage, target3Percentage;
    public bool noMovesLeft, birdieFeederBonusActive, special;
    public int overallAlgorithmBonusPercents, dateAlgorithmBonus, looseInRowAlgorithmBonus, winInRowAlgorithmBonus;
    public int addMovesOnPreFailAlgorithmBonus, boosterPenalty;
    public List<int> preFailCurrencyState = [];
    /// <summary>
    /// Keyed by the share of moves made; after filling it has an entry for each share in
    /// percentageToTrack.
    /// </summary>
    public Dictionary<float, TargetsProgressionInfo> targetsProgression = [];
    [OmitNull] public LevelInventory? inventory;
    public int autoFillTotalCount, autoFillBombCount, autoFillRainbowCount, autoFillGliderCount;
    public int autoFillHorizontalRocket, autoFillVerticalRocket;
    public int combos, boosterBonusChargeCount, boosterBonusPointsCollected;
    /// <summary>
    /// Null and empty differ: null means that the record has no such list.
    /// </summary>
    public List<int>? boosterBonusMovesLeft;
    [OmitNull] public TrackingCurrentLevelData? target1, target2, target3;

    /// <summary>
    /// The pattern tests the record's own index, not the parameter. Null, a record of another kind
    /// or a level number of 0 or less gives null, so no event comes of it.
    /// </summary>
    public override ITrackingEvent? FillEvent(ITrackingData? data, int index) =>
        data is TrackingComplexLevelData { index: > 0 } ? base.FillEvent(data, index) : null;

    /// <summary>
    /// Math.Round goes to the even neighbour at a half, so a playTime of 12.5 is told as 12 and
    /// 13.5 as 14.
    /// </summary>
    protected override void fill(TrackingComplexLevelData data)
    {
        (index, levelVersion, roomId, special, playTime) =
            (data.index, data.levelVersion, data.roomId, data.special, Math.Round(data.playTime));
        (movesLeft, movesBooster, movesLimit, noMovesLeft) =
            (data.totalMovesLeft, data.totalMovesBooster, data.movesLimit, data.noMovesLeft);
        (usedDebugPanelCount, combos, inventory) = (data.usedDebugPanelCount, data.combos, data.inventory);
        preFailCurrencyState = [.. data.preFailCurrencyState];
        fillBoosters(data);
        fillTargets(data);
        fillHelp(data);
    }

    private void fillBoosters(TrackingComplexLevelData data)
    {
        (boosters, inGameBoosters, birdieFeederBonusActive) =
            ([.. data.totalBoosters], [.. data.inGameBoosters], data.birdieBountyBonusActive);
        (boosterBonusChargeCount, boosterBonusPointsCollected) = (data.boosterBonusChargeCount, data.boosterBonusPointsCollected);
        boosterBonusMovesLeft = data.boosterBonusMovesLeft?.ToList();
    }

    private void fillTargets(TrackingComplexLevelData data)
    {
        (target1Percentage, target2Percentage, target3Percentage) =
            (data.target1Percentage, data.target2Percentage, data.target3Percentage);
        // Marks that the attempt never reached get zeros instead of being left out. If 10 of 30
        // moves were made, only 0.25 is in the record, and 0.5 and 0.75 become Empty. The float
        // keys match because the updater writes them from this same list.
        foreach (var share in TargetsProgressionUpdater.percentageToTrack)
            targetsProgression[share] = data.targetsProgression.GetValueOrDefault(share) ?? TargetsProgressionInfo.Empty;
        // The counters are read when the event is filled, so levelData must still describe the
        // same attempt then. A goal that the record lacks stays null.
        target1 = data.target1?.withLeft(levelData.target1Counter);
        target2 = data.target2?.withLeft(levelData.target2Counter);
        target3 = data.target3?.withLeft(levelData.target3Counter);
    }

    /// <summary>What the refilling of the field has done for the player, or against them.</summary>
    private void fillHelp(TrackingComplexLevelData data)
    {
        (overallAlgorithmBonusPercents, dateAlgorithmBonus) = (data.overallAlgorithmBonusPercents, data.dateAlgorithmBonus);
        (looseInRowAlgorithmBonus, winInRowAlgorithmBonus) = (data.looseInRowAlgorithmBonus, data.winInRowAlgorithmBonus);
        (addMovesOnPreFailAlgorithmBonus, boosterPenalty) = (data.addMovesOnPreFailAlgorithmBonus, data.boosterPenalty);
        (autoFillTotalCount, autoFillBombCount, autoFillRainbowCount) =
            (data.autoFillTotalCount, data.autoFillBombCount, data.autoFillRainbowCount);
        (autoFillGliderCount, autoFillHorizontalRocket, autoFillVerticalRocket) =
            (data.autoFillGliderCount, data.autoFillHorizontalRocket, data.autoFillVerticalRocket);
    }
}
