/*
 * Keeps what one attempt at a level leaves behind, most of it filed by the index of the move. The
 * index is -1 until the first nextMoveStarted, which raises it and adds one LevelMoveData, so the
 * index always points at the last record of the list. Damage flags, field fills and glider cells
 * are written under the index that holds at that moment. Between attempts clear() resets the data,
 * while leaveField() also lets the listeners go but carries the rewards over.
 */
using Velmora.Game.Match3.Elements.Bottles;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>The memory of one attempt at a level.</summary>
public sealed class LevelHistory : ILevelHistory
{
    private const int BEFORE_FIRST_MOVE = -1;

    private readonly Dictionary<int, List<GFF_BaseMoveData>> _fieldFillHistory = [];

    /// <summary>One record for each move, by its index.</summary>
    private readonly List<LevelMoveData> _movesHistory = [];
    private readonly Dictionary<int, List<GridPosition>> _gliderHistory = [];
    private readonly SwitchHistory _switchHistory = new();
    private readonly GamefieldStateHistory _gamefieldStateHistory = new();

    public event Action<int>? onChangeCountOfMoves;

    public int countOfMoves { get; private set; }

    public int currentMoveIndex { get; private set; } = BEFORE_FIRST_MOVE;

    public int crystalsAward { get; set; }

    public ISwitchHistory switchHistory => _switchHistory;

    public IGamefieldStateHistory gamefieldStateHistory => _gamefieldStateHistory;

    public IBottleDropsHistory<BottleDrop> bottleDropsHistory { get; } = new BottleDropsHistory<BottleDrop>();

    public IBottleDropsHistory<BottleV2Drop> bottleV2DropsHistory { get; } = new BottleDropsHistory<BottleV2Drop>();

    public List<Cell>? notPredefinedCells { get; set; }

    public List<int> chestRewards { get; set; } = [];

    /// <summary>Forgets the attempt before. Who listens goes on listening.</summary>
    public void clear()
    {
        _fieldFillHistory.Clear();
        _movesHistory.Clear();
        _gliderHistory.Clear();
        _switchHistory.clearAll();
        _gamefieldStateHistory.clear();
        bottleDropsHistory.clearAll();
        bottleV2DropsHistory.clearAll();
        notPredefinedCells = null;
        chestRewards = [];
        crystalsAward = 0;
        // Set directly, so listeners aren't told of the zero; they hear of the next change.
        countOfMoves = 0;
        currentMoveIndex = BEFORE_FIRST_MOVE;
    }

    /// <summary>What was won is still given when the field is gone. Of the field itself nothing may stay.</summary>
    public void leaveField()
    {
        // Holding the old list is enough, because clear() puts a new list in chestRewards instead
        // of emptying the old one.
        var (rewards, crystals) = (chestRewards, crystalsAward);
        clear();
        (chestRewards, crystalsAward) = (rewards, crystals);
        onChangeCountOfMoves = null;
    }

    public void onWallpaperWasDamaged(Cell cell)
    {
        // Before the first move there is no record, and the damage goes unrecorded.
        if (getCurrentTurnLevelMoveData() is { } move)
            move.isWallpaperDamagedOnMove = true;
    }

    public void onOilWasDamaged(Cell cell)
    {
        if (getCurrentTurnLevelMoveData() is { } move)
            move.isOilDamagedOnMove = true;
    }

    public void setMovesCount(int moves)
    {
        // Setting the same number again raises no event.
        if (moves == countOfMoves)
            return;
        countOfMoves = moves;
        onChangeCountOfMoves?.Invoke(countOfMoves);
    }

    public void nextMoveStarted()
    {
        countOfMoves--;
        // Listeners run before the index goes up: on the first move they see the lowered count
        // while currentMoveIndex is still -1 and the new record doesn't exist yet.
        onChangeCountOfMoves?.Invoke(countOfMoves);
        currentMoveIndex++;
        _movesHistory.Add(new LevelMoveData());
    }

    public void addMoreMoves(int moreMoves) => setMovesCount(countOfMoves + moreMoves);

    /// <summary>
    /// Looks one move back. During move 3 it gives the cells stored under 2, and during move 0
    /// those stored under -1, before any move. Without an entry the caller gets a new empty list.
    /// </summary>
    public List<GridPosition> getGliderCells() => _gliderHistory.GetValueOrDefault(currentMoveIndex - 1) ?? [];

    public void addGliderCombinationToHistory(List<GridPosition> cellsInCombination)
    {
        // The first list of a move is stored itself, not copied, and later combinations of that
        // move are appended to it. A caller that goes on using its list would change the history,
        // or see it grow.
        if (!_gliderHistory.TryAdd(currentMoveIndex, cellsInCombination))
            _gliderHistory[currentMoveIndex].AddRange(cellsInCombination);
    }

    public void addMoveDataToHistory(GFF_BaseMoveData moveData)
    {
        if (!_fieldFillHistory.TryGetValue(currentMoveIndex, out var records))
            _fieldFillHistory.Add(currentMoveIndex, records = []);
        records.Add(moveData);
    }

    public GFF_BaseMoveData getCurrentTurnFieldFillData()
    {
        // A move may have had no fill yet, so the search goes back to the latest one that had.
        // With fills under -1 and 1 and the index at 3, it tries 3 and 2 and returns the last
        // record of 1. A stored list is never empty, since it is created just before its first
        // record is added.
        for (var move = currentMoveIndex; move >= BEFORE_FIRST_MOVE; move--)
            if (_fieldFillHistory.TryGetValue(move, out var records))
                return records[^1];
        throw new KeyNotFoundException("The field has not been filled yet.");
    }

    public LevelMoveData? getCurrentTurnLevelMoveData() => currentMoveIndex >= 0 ? _movesHistory[currentMoveIndex] : null;

    public int getWallpaperCounterToSpawn()
    {
        // Counts the moves without damage that no spread has used up, the running one included;
        // they needn't follow each other. Of five moves with damage on the second, four count.
        // After resetWallpaperMoveData the result is 0, and the next move without damage makes it
        // 1.
        var moves = 0;
        foreach (var move in _movesHistory)
            if (!move.isWallpaperDamagedOnMove && !move.isWallpaperSpawn)
                moves++;
        return moves;
    }

    public int getOilCounterToSpawn()
    {
        var moves = 0;
        foreach (var move in _movesHistory)
            if (!move.isOilDamagedOnMove && !move.isOilSpawn)
                moves++;
        return moves;
    }

    public void resetWallpaperMoveData()
    {
        // The running move is marked too, so counting starts again with the move after it.
        foreach (var move in _movesHistory)
            move.isWallpaperSpawn = true;
    }

    public void resetOilMoveData()
    {
        foreach (var move in _movesHistory)
            move.isOilSpawn = true;
    }

    /// <summary>
    /// Changes the count without raising onChangeCountOfMoves, unlike addMoreMoves.
    /// </summary>
    public void addMoreMovesByAdditionalMovesEntity(int countOfMovesToAdd) => countOfMoves += countOfMovesToAdd;
}
