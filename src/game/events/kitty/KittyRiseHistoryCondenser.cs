/*
 * Compares each record of the climb's history with the one before it and turns the difference into
 * steps for the play-back. condense makes an instance for a single pass, and add decides which
 * steps a pair gives. Rises and lost lives grow in _growing until a step of another kind ends
 * them, and finished steps wait in _actions in the order in which they are to be played. Whoever
 * adds a step must therefore first end or absorb the growing one.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Kitty.Screens;
using static Velmora.Game.Events.Kitty.Screens.KittyRiseAnimationActionData.ActionType;
using Request = Velmora.Game.Events.Kitty.GetKittyRiseCommand.ActionType;

namespace Velmora.Game.Events.Kitty;

/// <summary>Turns the levels of a history into few steps: a run of wins is one rise, a run of losses one loss.</summary>
internal sealed class KittyRiseHistoryCondenser
{
    private const int FULL = KittyRiseData.MAX_LIVES;

    private readonly List<KittyRiseAnimationActionData> _actions = [];
    /// <summary>
    /// Empty while no run is open; otherwise a RISE or a LIFE_LOST that later pairs may still
    /// extend.
    /// </summary>
    private KittyRiseAnimationActionData _growing;

    public static List<KittyRiseAnimationActionData> condense(IEnumerable<KittyRiseHistoryData> history)
    {
        var condenser = new KittyRiseHistoryCondenser();
        // The first record only gives the figures to start from, so its type does not matter.
        // Fewer than two records make no pair, and so no step.
        var records = history.Where(static (record, index) => index == 0 || record.actionType != Request.Status).ToList();
        foreach (var (previous, record) in records.Zip(records.Skip(1)))
            condenser.add(previous, record);
        condenser.endGrowing();
        return condenser._actions;
    }

    private static bool isRefill(KittyRiseHistoryData record) => record is { lives: FULL, previousLives: not FULL };

    private void add(KittyRiseHistoryData previous, KittyRiseHistoryData record)
    {
        var (isWin, isOnSamePlatform) = (record.actionType == Request.Win, record.platform == previous.platform);
        if (isWin && isOnSamePlatform)
            rise(previous, record);
        if (isWin && record.platform == previous.platform + 1)
            reachPlatform(previous, record);
        if (!isWin && record.lives != record.previousLives)
            loseLife(previous, record);
        if (!isWin && isOnSamePlatform && record.totalProgression < previous.totalProgression)
        {
            // Where the same record has also changed the lives, loseLife has just run, and the
            // steps come out as LIFE_LOST, FALL_TO_PLATFORM, LIVES_RESTORED.
            endGrowing();
            _actions.Add(new(FALL_TO_PLATFORM, previous.totalProgression, record.totalProgression, 0, 0));
            restoreLives(record);
        }
        // Needs an unchanged progression, so a fall, which has already restored the lives above,
        // does not restore them twice.
        if (isRefill(record) && isOnSamePlatform && record.totalProgression == previous.totalProgression)
            restoreLives(record);
    }

    private void rise(KittyRiseHistoryData previous, KittyRiseHistoryData record)
    {
        if (_growing.actionType != RISE)
        {
            endGrowing();
            // The extreme bounds give way to the first pair: wins from 3 to 4 and from 4 to 5
            // become one RISE from 3 to 5.
            _growing = new(RISE, int.MaxValue, 0, 0, record.lives);
        }
        _growing = _growing with
        {
            fromLevel = Math.Min(_growing.fromLevel, previous.totalProgression),
            toLevel = Math.Max(_growing.toLevel, record.totalProgression)
        };
    }

    private void reachPlatform(KittyRiseHistoryData previous, KittyRiseHistoryData record)
    {
        // Lost lives stay a step of their own, but an open rise is absorbed: a RISE from 3 to 5
        // and a platform at 6 give one PLATFORM_REACHED from 3 to 6.
        if (_growing.actionType == LIFE_LOST)
            endGrowing();
        var runUp = previous is { actionType: Request.Win, levelsOnPlatform: not 1 } ? 1 : 0;
        var from = _growing.isEmpty() ? previous.totalProgression - runUp : _growing.fromLevel;
        _growing = KittyRiseAnimationActionData.Empty;
        _actions.Add(new(PLATFORM_REACHED, from, record.totalProgression, 0, previous.lives));
        if (isRefill(record))
            restoreLives(record);
    }

    private void loseLife(KittyRiseHistoryData previous, KittyRiseHistoryData record)
    {
        if (_growing.actionType != LIFE_LOST)
        {
            endGrowing();
            // Two losses in a row that leave 1 life end as one step with livesLost 2 and lives 1.
            _growing = new(LIFE_LOST, previous.totalProgression, previous.totalProgression, 0, 0);
        }
        // The reply to the loss of the last life has them all back.
        _growing = _growing with { livesLost = _growing.livesLost + 1, lives = record.lives == FULL ? 0 : record.lives };
    }

    private void restoreLives(KittyRiseHistoryData record)
    {
        endGrowing();
        _actions.Add(new(LIVES_RESTORED, record.totalProgression, record.totalProgression, 0, record.lives));
    }

    private void endGrowing()
    {
        if (!_growing.isEmpty())
            _actions.Add(_growing);
        _growing = KittyRiseAnimationActionData.Empty;
    }
}
