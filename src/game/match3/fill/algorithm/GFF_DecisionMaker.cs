using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>
/// Steers the refill of one level: how much the field must offer, which worker is next, and which pieces wait above each column.
/// </summary>
public sealed class GFF_DecisionMaker
{
    private Dictionary<int, List<GFF_NewEntityData>>? _futureFallingGemsColors;
    private OnTargetsPerMove_Decisions? _onTargetsPerMove_Decisions;
    private GFF_DECISION_TYPES _currentDecision;

    /// <summary>Raised when a piece enters a column for which nothing has been chosen.</summary>
    public event Action? weHaveNoEntitiesToFall;

    /// <summary>Raised when it has been counted anew what a cell should bring.</summary>
    public event Action<GFF_TargetsPerMoveData>? newTurnDataReady;

    /// <summary>Raised when the level has changed what is remembered of the player's luck.</summary>
    public event Action<GFF_RTBA_EventsData>? rtbaEventsDataChanged;

    public GFF_DecisionMaker(FillSettings? settings = null)
    {
        this.settings = settings ?? new FillSettings();
        loger = new GFF_Loger(this.settings);
    }

    public FillSettings settings { get; }

    public GFF_Loger loger { get; }

    /// <summary>The player's luck, and what follows from it; none before the level has started.</summary>
    public RTBA_Manager? rtba_Manager { get; private set; }

    /// <summary>The pieces that wait above each column; none before the first refill.</summary>
    public IReadOnlyDictionary<int, List<GFF_NewEntityData>>? futureFallingGemsColors => _futureFallingGemsColors;

    /// <summary>Begins the level's count of moves and goals.</summary>
    public void onStartLevel(LevelModel model, int levelMoves)
    {
        _currentDecision = GFF_DECISION_TYPES.STANDART;
        rtba_Manager = new RTBA_Manager(model.levelId, model.rtba ?? new(), settings);
        _onTargetsPerMove_Decisions = new OnTargetsPerMove_Decisions(levelMoves, model.targets, settings.rtba, rtba_Manager.levelRtba);
        tellHistory(history => history.onStartLevel(model.levelId));
    }

    /// <summary>The player has paid for more moves.</summary>
    public void onMovesBought(int price) => tellHistory(history => history.onMovesBuyed(price));

    /// <summary>The player has paid for a booster during the level.</summary>
    public void onInGameBoosterBought(int price) => tellHistory(history => history.onInGameBoosterBuyed(price));

    /// <summary>Counts the boosters that are chosen for the level among what it has cost the player.</summary>
    public void checkPreGameBoosters(PlayerPreGameBoosters boosters) => tellHistory(history => history.checkPreGameBoosters(boosters));

    /// <summary>Chooses the next worker by what the last one has achieved. After bonuses have fallen in, an ordinary refill follows.</summary>
    public void makeDecisionForMove(SessionStatus currentStatus, GFF_BaseMoveData moveData)
    {
        var isFieldPoor = moveData.getFieldEndOfMoveWithBonusesWorth() <= moveData.getFieldNeededfWorth(settings.rtba.algorithm.emptyPercentForAutofill);
        _currentDecision = currentStatus == SessionStatus.PLAY && moveData.moveDecision == GFF_DECISION_TYPES.STANDART && isFieldPoor
            ? GFF_DECISION_TYPES.FULL_BUDGET_AUTOFILL
            : GFF_DECISION_TYPES.STANDART;
    }

    public GFF_DECISION_TYPES getDecisionForMove() => _currentDecision;

    public void countMovesAndTargetsResults(int movesCount, LevelTargets? targets)
    {
        if (rtba_Manager == null)
            return;
        rtba_Manager.countCellWorthBonuses();
        _onTargetsPerMove_Decisions!.countMovesAndTargets(movesCount, targets, rtba_Manager.getBonusData().fullBonus);
        loger.showBonusesDataLog(rtba_Manager.getBonusData(), rtba_Manager.getLevelAndPlayerData());
        loger.showTheoryAndRealClampedValues(rtba_Manager.getBonusData().fullBonus);
        loger.showFinalMultipliervalue(getTargetsPerMoveData()!, rtba_Manager.levelRtba.finalMultiplier);
        newTurnDataReady?.Invoke(getTargetsPerMoveData()!);
    }

    /// <summary>What each refilled cell should bring; nothing once the level is over.</summary>
    public float getFinalSingleCellWorth(SessionStatus currentStatus) =>
        currentStatus == SessionStatus.PLAY && _onTargetsPerMove_Decisions != null ? getTargetsPerMoveData()!.currentCellWorthFinal : 0;

    public GFF_TargetsPerMoveData? getTargetsPerMoveData() => _onTargetsPerMove_Decisions?.targetsPerMoveData;

    public void setFutureFallingGems(Dictionary<int, List<GFF_NewEntityData>> colorData) => _futureFallingGemsColors = colorData;

    public bool isNewFallGemsReady() => _futureFallingGemsColors is { Count: > 0 };

    /// <summary>Makes sure that something is chosen for a column.</summary>
    public void prepareToGetGemAtColumn(int column)
    {
        if (_futureFallingGemsColors?.ContainsKey(column) == true)
            return;
        loger.showMissingColumn(column);
        weHaveNoEntitiesToFall?.Invoke();
    }

    /// <summary>Takes the piece that enters at a position; a gem of any colour when nothing has been chosen.</summary>
    public GFF_NewEntityData getGemFallingAtColumn(LevelModel model, GridPosition fallPos)
    {
        if (_futureFallingGemsColors == null || !_futureFallingGemsColors.TryGetValue(fallPos.x, out var pieces))
        {
            var color = model.chance.range(1, model.colorLimit + 1);
            loger.showColorByFly(fallPos.x, (GemColors)color);
            return new GFF_NewEntityData((int)EntityTypes.GEM, color, 0);
        }

        var index = findNextFor(fallPos.y, pieces);
        var chosen = pieces[index];
        pieces.RemoveAt(index);
        if (pieces.Count == 0)
            _futureFallingGemsColors.Remove(fallPos.x);
        return chosen;
    }

    private void tellHistory(Action<RTBA_Manager> happened)
    {
        if (rtba_Manager == null)
            return;
        happened(rtba_Manager);
        rtbaEventsDataChanged?.Invoke(rtba_Manager.getLevelAndPlayerData());
    }

    /// <summary>The first of a column's pieces that was chosen for the row, else its first.</summary>
    private static int findNextFor(int row, List<GFF_NewEntityData> pieces)
    {
        for (var i = 0; i < pieces.Count; i++)
            if (pieces[i].startYPos == row)
                return i;
        return 0;
    }
}
