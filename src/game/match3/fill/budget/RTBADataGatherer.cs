/*
 * Collects one row per move in memory from the field's update event, and hands the rows to
 * FileUtils.writeCSV when the level is won or lost. The constructor subscribes to three events and
 * Dispose unsubscribes, so the owner must dispose of the object when it is done with the level.
 * Rows noted since the last win or loss are lost if neither follows.
 */
using Velmora.Game.Core.Files;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;

namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>Notes once a move what the refill has counted, and adds it to a table when the level ends. For those who tune levels.</summary>
public sealed class RTBADataGatherer : IDisposable
{
    private readonly ILevelController _levelController;
    private readonly IGameFieldEvents _gameFieldEvents;
    private readonly string _fileName;
    private readonly List<RTBAData> _dataForCSV = [];

    public RTBADataGatherer(ILevelController levelController, IGameFieldEvents gameFieldEvents, string folder)
    {
        _levelController = levelController;
        _gameFieldEvents = gameFieldEvents;
        // Id and version are both in the name, so measurements of different versions of a level
        // don't mix.
        _fileName = Path.Combine(folder, $"rtba_{levelController.levelModel.levelId},{levelController.levelModel.levelVersion}.csv");
        levelController.onLevelComplete += onLevelComplete;
        levelController.onLevelFailed += onLevelFailed;
        gameFieldEvents.onGameFieldDataUpdated += onGameFieldDataUpdated;
    }

    public enum LevelStatus
    {
        PLAY = 0,
        WIN = 1,
        LOSE = 2,
    }

    /// <summary>
    /// Without this the event sources would keep the object alive and go on calling it. Pending
    /// rows are not written here.
    /// </summary>
    public void Dispose()
    {
        _levelController.onLevelComplete -= onLevelComplete;
        _levelController.onLevelFailed -= onLevelFailed;
        _gameFieldEvents.onGameFieldDataUpdated -= onGameFieldDataUpdated;
    }

    private void onLevelComplete(LevelCompleteData data) => write(LevelStatus.WIN);

    private void onLevelFailed() => write(LevelStatus.LOSE);

    private void onGameFieldDataUpdated(GFF_FieldWorthData field)
    {
        var moves = _levelController.levelHistory.countOfMoves;
        // If the field is updated several times within a move, only the first update is kept.
        // Without goal data nothing is noted, and a later update of the same move can still fill
        // the gap.
        if (_dataForCSV.Exists(row => row.moves == moves) || _levelController.howFillTheFieldDecisionMaker.getTargetsPerMoveData() is not { } goals)
            return;
        _dataForCSV.Add(new RTBAData
        {
            cellBasedBudget = field.fullFieldWorth,
            combinationBasedBudget = field.currentFieldWorth,
            deficit = field.lackOfWorth,
            percentOfGoals = goals.currentCompletionOfGoals_Tc,
            desiredPercentOfGoals = goals.desiredCompletionOfGoals_Tt,
            clampedCellCost = field.currentCellWorth,
            cellCost = goals.currentCellWorthInitial_Cc,
            moves = moves,
        });
    }

    private void write(LevelStatus status)
    {
        if (_dataForCSV.Count == 0)
            return;
        // Only the last row carries the result; the earlier ones keep PLAY, the default value 0.
        _dataForCSV[^1].status = status;
        try
        {
            FileUtils.writeCSV(_dataForCSV, _fileName, ',', true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A table that can't be written must not keep the level from ending.
            Log.error("The measurements of the refill could not be written: " + error.Message);
        }
        // Emptied even after a failed write, so that another end event doesn't hand over the same
        // rows again; with no new rows it returns at once.
        _dataForCSV.Clear();
    }

    /// <summary>One line of the table; the fields are its columns.</summary>
    private sealed class RTBAData
    {
        public float cellBasedBudget;
        public float combinationBasedBudget;
        public float deficit;
        public float percentOfGoals;
        public float desiredPercentOfGoals;
        /// <summary>
        /// Comes from the field's data, whereas cellCost is the worth before the clamp and the
        /// final multiplier.
        /// </summary>
        public float clampedCellCost;
        public float cellCost;
        public int moves;
        public LevelStatus status;
    }
}
