/*
 * Collects the running values of one attempt and copies them into a lasting record per level in
 * complexData. loadLevel comes first, since it picks the level whose record everything else writes
 * to. startLevel then clears the counters, setMovesLeft follows the play, and interruptLevel or
 * finishLevel copies the result. Some values, such as CountOfMoves and the goals, go to the record
 * at once, while the others wait for updateLevelData.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Tracking.State;

/// <summary>The attempt at a level that is being played, or was played last.</summary>
public sealed class TrackingLevelData : ITrackingData
{
    public bool suspendedDuringPlaying;
    public int currentLevel;
    public int currentLevelVersion;
    public float playTime;
    public bool levelStarted;
    public bool noMovesLeft;
    public int movesLimit;
    public int movesMade;

    /// <summary>For each offer of more moves, the crystals that buying them would have left.</summary>
    [OmitNull] public List<int> preFailCurrencyState = [];

    [OmitNull] public Dictionary<float, TargetsProgressionInfo> targetsProgression = [];
    /// <summary>
    /// Keyed by level number; getCurrentLevelData adds entries only for numbers above 0.
    /// </summary>
    public Dictionary<int, TrackingComplexLevelData> complexData = [];
    public int[] boosters = new int[BOOSTER_TYPES];
    public int[] inGameBoosters = new int[BOOSTER_TYPES];
    public int[] targets = new int[LevelTargets.MOST_TARGETS];
    public int target1Goal;
    public int target2Goal;
    public int target3Goal;
    public int target1Counter;
    public int target2Counter;
    public int target3Counter;
    public float target1Percentage;
    public float target2Percentage;
    public float target3Percentage;
    public int combos;
    public int boosterBonusChargeCount;
    public int boosterBonusPointsCollected;
    public List<int>? boosterBonusMovesLeft;

    private readonly TargetsProgressionUpdater _progression = new();

    /// <summary>All moves of the attempt, bought ones too.</summary>
    public int CountOfMoves { get; set => getCurrentLevelData().countOfMoves = field = value; }

    /// <summary>How often moves were bought.</summary>
    public int MovesBooster { get; set => getCurrentLevelData().totalMovesBooster = field = value; }

    public int UsedDebugPanelCount { get; set => getCurrentLevelData().usedDebugPanelCount = field = value; }

    /// <summary>
    /// Drops what an earlier attempt left under this number and puts an empty record in its place.
    /// currentLevel is set first because getCurrentLevelData goes by it. A CountOfMoves set before
    /// this call is not carried over to the new record.
    /// </summary>
    public void loadLevel(int index)
    {
        currentLevel = index;
        complexData.Remove(index);
        getCurrentLevelData();
        suspendedDuringPlaying = false;
    }

    /// <summary>
    /// Clears the counters of the previous attempt. The arrays boosters and targets are not
    /// touched, nor are the goals and counters of the single targets.
    /// </summary>
    public void startLevel()
    {
        (levelStarted, noMovesLeft) = (true, false);
        playTime = target1Percentage = target2Percentage = target3Percentage = 0;
        // MovesBooster is a property, so this also zeroes totalMovesBooster in the record.
        MovesBooster = combos = boosterBonusChargeCount = boosterBonusPointsCollected = 0;
        inGameBoosters = new int[BOOSTER_TYPES];
        // Clearing in place is possible because updateLevelData gave the record copies of its own.
        preFailCurrencyState.Clear();
        targetsProgression.Clear();
        boosterBonusMovesLeft = null;

        var details = getCurrentLevelData();
        details.setInventory(getLevelInventory());
        (details.birdieBountyBonusActive, details.special, details.roomId) = (isBirdieFeederBonusActive(), isSpecial(), getCurrentRoomId());
    }

    /// <summary>
    /// Takes the goals under keys 0, 1 and 2; a missing key leaves null in the record, and other
    /// keys are ignored.
    /// </summary>
    public void setTargets(Dictionary<int, Target> levelTargets)
    {
        var details = getCurrentLevelData();
        (details.target1, details.target2, details.target3) = (describe(0), describe(1), describe(2));

        TrackingInitialLevelData? describe(int index) =>
            levelTargets.TryGetValue(index, out var target) ? TrackingInitialLevelData.of(target) : null;
    }

    /// <summary>
    /// Needs CountOfMoves to be up to date, bought moves included: with 25 moves in all and 10
    /// left, movesMade becomes 15. It is computed before the updater runs, which is given this
    /// whole object.
    /// </summary>
    public void setMovesLeft(int movesLeft)
    {
        movesMade = CountOfMoves - movesLeft;
        _progression.updateTargetsProgression(this);
    }

    /// <summary>
    /// Saves the state but leaves levelStarted as it is, unlike finishLevel.
    /// </summary>
    public void interruptLevel(int movesLeft) => updateLevelData(movesLeft);

    public void finishLevel(LevelExitTrackingData exit)
    {
        // The exit's countOfMoves is passed as the moves left and ends up in totalMovesLeft.
        updateLevelData(exit.countOfMoves);
        // Bonuses and autofill are optional; without them the record keeps the values it already
        // has.
        if (exit.bonusesData != null)
            updatelevelAlgorithmBonusesData(exit.bonusesData);
        if (exit.autoFillData != null)
            updateAutofillData(exit.autoFillData);
        levelStarted = suspendedDuringPlaying = false;
    }

    /// <summary>The details of the current level; without a level, a record that nobody keeps.</summary>
    public TrackingComplexLevelData getCurrentLevelData()
    {
        // An existing record is returned itself, not a copy, so callers change it in place.
        if (complexData.GetValueOrDefault(currentLevel) is { } known)
            return known;
        // For 0 or less the record is not stored, so writes to it vanish and each call gives
        // another one. This lets the setters run before a level is loaded.
        return currentLevel > 0
            ? complexData[currentLevel] = new TrackingComplexLevelData { index = currentLevel }
            : new TrackingComplexLevelData();
    }

    /// <summary>
    /// Copies the running values into the record. Lists, arrays and the dictionary are duplicated,
    /// so that clearing them for the next attempt leaves the record intact.
    /// </summary>
    public void updateLevelData(int movesLeft)
    {
        var details = getCurrentLevelData();
        (details.index, details.levelVersion, details.playTime) = (currentLevel, currentLevelVersion, playTime);
        (details.totalBoosters, details.inGameBoosters) = ([.. boosters], [.. inGameBoosters]);
        // Adds to the totals where the other fields are overwritten, so each call counts targets
        // once more: totals 3 and 0 with targets 2 and 1 give 5 and 1. Zip stops at the shorter of
        // the two, which then sets the length of the result.
        details.totalTargets = [.. details.totalTargets.Zip(targets, static (total, added) => total + added)];
        (details.target1Percentage, details.target2Percentage, details.target3Percentage) =
            (target1Percentage, target2Percentage, target3Percentage);
        (details.totalMovesLeft, details.movesLimit, details.noMovesLeft) = (movesLeft, movesLimit, noMovesLeft);
        (details.preFailCurrencyState, details.targetsProgression) = ([.. preFailCurrencyState], new(targetsProgression));
        (details.combos, details.boosterBonusChargeCount, details.boosterBonusPointsCollected) =
            (combos, boosterBonusChargeCount, boosterBonusPointsCollected);
        details.boosterBonusMovesLeft = boosterBonusMovesLeft?.ToList();
    }

    /// <summary>
    /// The casts cut any fraction towards zero, so 12.9 is kept as 12. winPenalty goes into
    /// winInRowAlgorithmBonus with its sign unchanged.
    /// </summary>
    public void updatelevelAlgorithmBonusesData(GFF_RTBA_BonusData bonuses)
    {
        var details = getCurrentLevelData();
        details.addMovesOnPreFailAlgorithmBonus = (int)bonuses.movesBonus;
        details.winInRowAlgorithmBonus = (int)bonuses.winPenalty;
        details.looseInRowAlgorithmBonus = (int)bonuses.looseBonus;
        details.dateAlgorithmBonus = (int)bonuses.dateBonus;
        details.overallAlgorithmBonusPercents = (int)bonuses.fullBonus;
        details.boosterPenalty = (int)bonuses.boostersPenaltyConfigValue;
    }

    public void updateAutofillData(AutoFillData given)
    {
        var details = getCurrentLevelData();
        details.autoFillTotalCount = given.autoFillCount;
        details.autoFillBombCount = given.bombCount;
        details.autoFillRainbowCount = given.rainbowCount;
        details.autoFillGliderCount = given.gliderCount;
        details.autoFillHorizontalRocket = given.horizontalRocket;
        details.autoFillVerticalRocket = given.verticalRocket;
    }

    public LevelInventory getLevelInventory() => LevelInventory.ofPlayer();

    /// <summary>
    /// Without the service the answer is false, so a level can start when the bonus is not there;
    /// isSpecial does the same.
    /// </summary>
    public bool isBirdieFeederBonusActive() => GameSession.findService<IWinStreakBonus>()?.isInWinStreak() ?? false;

    public bool isSpecial() => GameSession.findService<ILevelProgressionSwitcher>()?.isSpecial() ?? false;

    /// <summary>
    /// Gives 0 when no rooms are available.
    /// </summary>
    public int getCurrentRoomId() => ReportedGame.rooms?.getCurrentRoomId() ?? 0;
}
