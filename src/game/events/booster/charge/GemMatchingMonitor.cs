/*
 * Passes on the matches that earn points for the charger. Before each level it attaches to that
 * level's command, then filters the combinations by their place in the row of matches and by the
 * switch history.
 */
using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Booster.Charge;

/// <summary>Tells which matches the player makes with a swap, in whatever level is running. What falls into place doesn't count.</summary>
public sealed class GemMatchingMonitor
{
    private readonly Func<ILevelController> _getLevelController;

    public GemMatchingMonitor(Func<ILevelController> getLevelController, IEventManager eventManager)
    {
        _getLevelController = getLevelController;
        eventManager.addListener(GameSceneEvents.PreLevelBonusesShown, listenToLevel);
    }

    public event Action<BonusTypes>? onCombinationAssembledManually;

    private void listenToLevel()
    {
        var command = _getLevelController().commandRunner.getCommand<PConvertAndExplodeCommand>();
        // Removing first keeps a single subscription if the same command comes up twice; a second
        // one would score each match twice. Removing an absent handler does nothing.
        command.onCombinationAssembled -= onCombinationAssembled;
        command.onCombinationAssembled += onCombinationAssembled;
    }

    private void onCombinationAssembled(Combination combination, int matchesInARow)
    {
        // Both tests must pass: a combination with matchesInARow of 2 is dropped even if the
        // history has a pair for it.
        if (matchesInARow <= 1 && _getLevelController().levelHistory.switchHistory.getPairsByCombination(combination).Count > 0)
            onCombinationAssembledManually?.Invoke(combination.type);
    }
}
