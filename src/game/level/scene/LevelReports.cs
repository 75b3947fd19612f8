using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Tracking;
using Velmora.Game.Tracking.State;
using Velmora.Game.Tracking.Triggers;

namespace Velmora.Game.Level.Scene;

/// <summary>Tells analytics how levels go.</summary>
public sealed class LevelReports
{
    private readonly LevelController _level;
    private int _allMoves;
    private int _movesLeft;

    public LevelReports(LevelController level)
    {
        _level = level;
        level.setLevelTargetChange += static targets => targets.track = report;
        level.onLevelStarted += onLevelStarted;
        level.levelHistory.onChangeCountOfMoves += onMovesChanged;
        level.commandFlowController.noMovesLeft += static () => report(Tracking.Tracking.NO_MOVES_LEFT);
        level.onLevelFailed += onLevelFailed;
        level.onWinFlowStarted += static () => report(Tracking.Tracking.WINFLOW_STARTED);
        level.onLevelComplete += _ => report(Tracking.Tracking.LEVEL_COMPLETE, LevelExitTrackingData.create(level));
    }

    public static void onTutorialFinished(int level) =>
        TrackingEventTriggerPoint.find<FinishTutorialForLevelTriggerPoint>()?.onFinishTutorial(level);

    /// <summary>Called while the won level is still the current one.</summary>
    public static void onWon(ILevelProgression levels)
    {
        TrackingEventTriggerPoint.find<LevelCompletedTriggerPoint>()?.levelCompleted(levels.getCurrentLevelId().id);
        TrackingEventTriggerPoint.find<Pass30LevelsFirstDayTriggerPoint>()?.levelCompleted(levels.getLevelNumber());
    }

    public void onMovesBought() => report(Tracking.Tracking.MOVES_BOOSTER);

    public void onTriedAgain() => report(Tracking.Tracking.LEVEL_RETRY);

    private void onLevelStarted()
    {
        var model = _level.levelModel;
        report(Tracking.Tracking.LEVEL_LOAD, model.levelId);
        report(Tracking.Tracking.LEVEL_VERSION_CHANGED, model.levelVersion);
        _allMoves = _movesLeft = _level.levelHistory.countOfMoves;
        report(Tracking.Tracking.LEVEL_MOVES_PARSED, _allMoves);
        report(Tracking.Tracking.MOVES_COUNTER_CHANGED, _movesLeft);
        report(Tracking.Tracking.TOTAL_MOVES_COUNT, _allMoves);
        report(Tracking.Tracking.LEVEL_START);
        report(Tracking.Tracking.LEVEL_START_TARGETS, model.targets?.levelTargets);
    }

    /// <summary>Moves that were bought or found count among the level's, or fewer would seem to have been made.</summary>
    private void onMovesChanged(int movesLeft)
    {
        if (movesLeft > _movesLeft && _level.isFullyGenerated)
            report(Tracking.Tracking.TOTAL_MOVES_COUNT, _allMoves += movesLeft - _movesLeft);
        _movesLeft = movesLeft;
        report(Tracking.Tracking.MOVES_COUNTER_CHANGED, movesLeft);
    }

    /// <summary>A player who gives up is reported by the popup in which he does.</summary>
    private void onLevelFailed()
    {
        if (_level.currentStatus == SessionStatus.FAIL)
            report(Tracking.Tracking.LEVEL_FAIL, LevelExitTrackingData.create(_level));
    }

    private static void report(Tracking.Tracking what, object? value = null) =>
        GameSession.Instance?.InvokeTrackingEvent(what, new TrackingParam(value));
}
