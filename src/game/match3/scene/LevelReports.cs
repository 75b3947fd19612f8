/*
 * Turns the events of a level controller into tracking events. The constructor subscribes to them
 * once, and most handlers pass straight on to report, which hands the value to the current
 * GameSession. Purchased moves and retries don't come from those events, so other code has to call
 * the two public methods.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Tracking;

namespace Velmora.Game.Match3.Scene;

/// <summary>Tells analytics how levels go.</summary>
public sealed class LevelReports
{
    private readonly LevelController _level;

    public LevelReports(LevelController level)
    {
        _level = level;
        // Each new set of goals gets report as its track delegate; without one, LevelTargets stays
        // silent.
        level.setLevelTargetChange += static targets => targets.track = report;
        level.onLevelStarted += onLevelStarted;
        level.levelHistory.onChangeCountOfMoves += static moves => report(Tracking.Tracking.MOVES_COUNTER_CHANGED, moves);
        level.commandFlowController.flowStopOnFail += static () => report(Tracking.Tracking.NO_MOVES_LEFT);
        level.onLevelFailed += onLevelFailed;
        level.onWinFlowStarted += static () => report(Tracking.Tracking.WINFLOW_STARTED);
        level.onLevelComplete += _ => report(Tracking.Tracking.LEVEL_COMPLETE, LevelExitTrackingData.create(level));
    }

    public void onMovesBought() => report(Tracking.Tracking.MOVES_BOOSTER);

    public void onTriedAgain() => report(Tracking.Tracking.LEVEL_RETRY);

    private void onLevelStarted()
    {
        var model = _level.levelModel;
        report(Tracking.Tracking.LEVEL_LOAD, model.levelId);
        report(Tracking.Tracking.LEVEL_VERSION_CHANGED, model.levelVersion);
        report(Tracking.Tracking.LEVEL_MOVES_PARSED, _level.levelHistory.countOfMoves);
        report(Tracking.Tracking.LEVEL_START);
        report(Tracking.Tracking.LEVEL_START_TARGETS, model.targets?.levelTargets);
    }

    /// <summary>A player who gives up is reported by the popup in which he does.</summary>
    private void onLevelFailed()
    {
        // The event alone is not enough: with any status but FAIL, nothing is sent from here.
        if (_level.currentStatus == SessionStatus.FAIL)
            report(Tracking.Tracking.LEVEL_FAIL, LevelExitTrackingData.create(_level));
    }

    /// <summary>
    /// Without a session the call does nothing, and an event without a value still carries a
    /// TrackingParam, around null.
    /// </summary>
    private static void report(Tracking.Tracking what, object? value = null) =>
        GameSession.Instance?.InvokeTrackingEvent(what, new TrackingParam(value));
}
