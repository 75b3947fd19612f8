/*
 * Compares what the field offers with what it should offer and closes the gap by planting moves at
 * the free places. startWorking first searches for moves that already exist and counts the field,
 * then tries kinds drawn by weight, then the strongest affordable kinds in turn, and last records
 * the end worth. Each attempt runs from addingCombinations through tryToAddCombination, which
 * walks the layouts of one kind, to checkCombination, which tests a layout and plants it. The lack
 * of worth in _field and the marks in _isInMove are shared by these steps and decide when to stop
 * and which cells are taken. init must come before startWorking.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>The usual refill: plants moves among the new pieces until the field offers what it should.</summary>
public sealed class GFF_StandartAlgorithmWorker(FillSettings settings) : GFF_BaseWorker
{
    /// <summary>
    /// Matches after one move from which on nothing is planted. What is planted can match by itself while the cells around it are
    /// still blocked by a blast, and could do so for ever.
    /// </summary>
    public const int LONGEST_CASCADE = 20;

    private readonly GFF_ColorChecker _colorChecker = new();
    private readonly WallInCombinationChecker _wallChecker = new();

    /// <summary>The move that is being tried, its start cell first.</summary>
    private readonly GFF_CombinationData _combinationData = new();

    private GFF_BaseMoveData _moveData = null!;
    private GFF_FieldDataManager _field = null!;
    private PossibleCombinationChooseHelper _moves = null!;
    private ReadyCombinationChooseHelper _bonuses = null!;
    private PossiblePatternsSearcher _patterns = null!;
    private List<GridPosition> _freeCellsPositions = null!;

    /// <summary>Cells that belong to a move already.</summary>
    private bool[,] _isInMove = new bool[0, 0];

    public override void init(ILevelController levelController)
    {
        base.init(levelController);
        _colorChecker.init(levelController);
        _wallChecker.initialize(levelController);
        _field = new GFF_FieldDataManager(model, settings.modifiersWorth);
        _moves = new PossibleCombinationChooseHelper(settings.rtba.possibleCombinations, settings.combinationWeights, model.chance);
        _bonuses = new ReadyCombinationChooseHelper(settings.rtba.readyCombinations, model.chance);
        _patterns = new PossiblePatternsSearcher(model.chance);
        _isInMove = new bool[model.levelSize.x, model.levelSize.y];
        // The searcher reports the moves it finds through this callback, which is how _isInMove
        // gets its marks before planting starts.
        matchSearcher.sendAllPossibleCombinations = rememberMoves;
    }

    public override void startWorking(List<GridPosition> freeCellsPositions, GFF_BaseMoveData moveData, FallGameFieldVO? plan)
    {
        fallPlan = plan;
        _freeCellsPositions = freeCellsPositions;
        _moveData = moveData;
        _field.initialSetup(freeCellsPositions.Count, controller.howFillTheFieldDecisionMaker.getFinalSingleCellWorth(controller.currentStatus));
        if (!model.isFieldCreated)
            _field.clampCellCostBySmallestCombinationCost(_moves.smallestCombWorth);
        // Must come before any planting: the moves found here go into the count of the field, and
        // their cells must not be used again.
        var found = matchSearcher.findAllPossiblesCombinationsOnField(false);
        countField(_field, found, _moves, _bonuses, moveData);

        if (weStillhaveWorkToDo())
        {
            _moves.setupPossibleCombinationsList(_field.fieldData);
            addingCombinations();
            addingCombinationWithMaxPossiblePower();
        }
        // Comes after planting, because the end worth is worked out from the lack that is still
        // left.
        moveData.addEndMoveWorth(_field.fieldData);
        showFieldData(FieldLogTypes.WORTHY_CELLS_LOG, _field);
        showFieldData(FieldLogTypes.AFTER_MOVE, _field);
        controller.fieldBehaviour.recordPossibleCombinationsToPlayerBehaviourData(model, found, moveData);
    }

    /// <summary>
    /// With a plain move worth 3, a lack of 3 goes on and a lack of 2.9 stops, since no plain move
    /// fits into it any more.
    /// </summary>
    private bool weStillhaveWorkToDo() =>
        controller.matchesInARow < LONGEST_CASCADE && _field.fieldData.lackOfWorth >= _moves.smallestCombWorth;

    private void rememberMoves(List<Combination> moves)
    {
        // Marks of the previous search are wiped, so only moves found now, and those planted
        // later, keep cells occupied.
        Array.Clear(_isInMove);
        foreach (var move in moves)
        {
            occupy(move.switchCell!);
            foreach (var cell in move.cells)
                occupy(cell);
        }

        void occupy(Cell cell)
        {
            // An empty cell stays unmarked even when it belongs to a found move, so it can still
            // take part in a planted one.
            if (cell.entity != null)
                _isInMove[cell.positionInModel.x, cell.positionInModel.y] = true;
        }
    }

    /// <summary>Tries to start a move at every free place.</summary>
    private void addingCombinations()
    {
        for (var i = 0; i < _freeCellsPositions.Count && weStillhaveWorkToDo(); i++)
        {
            var start = model.getCell(_freeCellsPositions[i])!;
            // Before the field is created an empty cell may start a move. Afterwards a start needs
            // a piece, and that piece must not be a bonus of additional moves.
            if (isInMove(start) || model.isFieldCreated && (start.entity == null || start.entity.isAdditionalMovesBonus()))
                continue;
            if (!tryToAddCombination(start))
                continue;
            _field.decreaseLackOfWorth(_patterns.currPattern);
            showFieldData(FieldLogTypes.AFTER_COMBINATION, _field);
            // The lack has shrunk, so kinds that cost too much must leave the list: if 4 is left,
            // a kind worth 6 goes and one worth 3 stays. In the pass for the strongest kinds this
            // also brings back the weaker affordable ones after a success.
            if (weStillhaveWorkToDo())
                _moves.setupPossibleCombinationsList(_field.fieldData);
        }
    }

    /// <summary>Where chance has not filled the field, the strongest kinds get their turn one after another.</summary>
    private void addingCombinationWithMaxPossiblePower()
    {
        if (!weStillhaveWorkToDo())
            return;
        _moves.tryMaxPowerfullPatternAproach();
        _moves.getMostPowerfullCombination(_field.fieldData);
        addingCombinations();
        // Each round marks the kind chosen last as used and takes the next strongest. With nothing
        // planted it goes down, for example, from rainbow to bomb and on to the plain move, after
        // which the loop ends, as nothing weaker is left to try.
        while (weStillhaveWorkToDo())
        {
            _moves.getNextMaxPatternType();
            _moves.getMostPowerfullCombination(_field.fieldData);
            addingCombinations();
            if (_moves.currentPatternData is not { type: not BonusTypes.SIMPLE })
                break;
        }
    }

    private bool tryToAddCombination(Cell start)
    {
        // The kind is drawn once for a start cell; the loop below changes only its layout and
        // direction.
        if (_moves.getRandomPatternDataFromList() is not { } pattern)
            return false;
        _patterns.currPattern = pattern;
        _patterns.prepareAllTypesOfCombinationsForCurrentPattern();
        _patterns.getRandomCombinationAndDirectionIndecies();
        var doWeNeedMoreTries = true;
        var isAdded = false;
        while (doWeNeedMoreTries)
        {
            // A true result means that the move is already on the field, since checkCombination
            // plants as well as tests.
            var isSuccess = PossiblePatternsHolder.getCombinationPattern(_patterns) is { } move && checkCombination(move, start);
            _patterns.setupNextRandomCombinationAfterCurrentTry(isSuccess, ref doWeNeedMoreTries, ref isAdded);
        }
        return isAdded;
    }

    /// <summary>Plants a move around a start cell, if it fits there.</summary>
    private bool checkCombination(PossibleCombination move, Cell start)
    {
        var origin = start.positionInModel;
        // The start cell gets a piece of the move's colour, while the switch cell only has to be
        // free for the swap and keeps its own piece.
        if (!isUsable(start, false) || model.getCell(origin + move.switchPosition) is not { } to || !isUsable(to, false))
            return false;
        _combinationData.clear();
        _combinationData.addCell(start, true);
        foreach (var offset in move.neighbors)
        {
            if (model.getCell(origin + offset) is not { } cell || !isUsable(cell, true))
                return false;
            _combinationData.addCell(cell, false);
        }
        // The start cell sits at index 0 of the cells, so neighbour 0 is found at index 1. This
        // neighbour is the piece that the player would swap into the switch cell.
        if (!canSwap(to, _combinationData.cells[move.indexOfNeibourSwitch + 1].cellObj))
            return false;
        _combinationData.type = _patterns.currPattern.type;
        var color = _colorChecker.checkCombinationOnColors(_combinationData);
        // The glider check stands last because it writes to the level history; a refusal after it
        // would leave a record of a move that was never planted.
        if (color == GemColors.NONE || _combinationData.type == BonusTypes.GLIDER && !tryToUseForGlider())
            return false;
        _combinationData.addCombinatonData(color, _patterns.currPattern, _moves.possibleCombinations);
        loger.addDataToLogCombination(_combinationData.type, _combinationData.worth);
        loger.sucessfulCombinationLog(_combinationData);
        // _combinationData is reused by the next try, so whoever keeps the move needs a copy, as
        // GFF_StandartMoveData makes.
        _moveData.addNewCombinationData(_combinationData);
        foreach (var cell in _combinationData.cells)
        {
            createEntity(color, cell.cellObj);
            _isInMove[cell.positionInModel.x, cell.positionInModel.y] = true;
        }
        return true;
    }

    private bool isUsable(Cell cell, bool isPartOfMove)
    {
        if (isInMove(cell) || cell.isBlockByCellModifier() || isPartOfMove && cell.isGemGenerationBlocker())
            return false;
        // An empty cell can be used only while the field is still being created; later, no piece
        // means that nothing falls in there to be recoloured.
        if (cell.entity is not { } entity)
            return !model.isFieldCreated;
        if (model.isFieldCreated && (entity.isIngredient() || entity.isCookie() || entity.isAdditionalMovesBonus()))
            return false;
        // Neighbours must be gems or balls, while the start and switch cells need only a piece
        // that can match.
        return entity.canBeMached() && (!isPartOfMove || entity.isGem() || entity.isBall());
    }

    private bool isInMove(Cell cell) => _isInMove[cell.positionInModel.x, cell.positionInModel.y];

    /// <summary>
    /// An empty cell counts as swappable, because a missing entity gives null and null differs from
    /// false. A wall between the two cells still forbids the swap.
    /// </summary>
    private bool canSwap(Cell to, Cell from) =>
        to.entity?.canBeSwiched() != false && from.entity?.canBeSwiched() != false
        && !_wallChecker.hasWallBetween(to.positionInModel.x, to.positionInModel.y, from.positionInModel.x, from.positionInModel.y, model);

    /// <summary>Notes a match that brings a glider. Answers false when one of its cells was in such a match in the last move.</summary>
    private bool tryToUseForGlider()
    {
        var positions = _combinationData.cells.ConvertAll(static cell => cell.positionInModel);
        var before = controller.levelHistory.getGliderCells();
        if (positions.Exists(before.Contains))
            return false;
        controller.levelHistory.addGliderCombinationToHistory(positions);
        return true;
    }
}
