using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Listens to the swaps and matches of one level.</summary>
public sealed class MatchMonitor : IMatchMonitor
{
    public event Action<bool>? onStartSwitch;
    public event Action<Cell, Cell?>? onSwitched;
    public event Action<Combination>? onCombinationAssembled;
    public event Action<Combination>? onCombinationDestroyed;

    public MatchMonitor(ILevelController levelController)
    {
        if (levelController.commandRunner.getCommand<PSwitchEntitiesCommand>(CommandTypes.P_SWITCH_ENTITIES) is { } swaps)
        {
            swaps.onStartSwitch += wasStable => onStartSwitch?.Invoke(wasStable);
            swaps.onSwitched += (start, destination) => onSwitched?.Invoke(start, destination);
        }
        if (levelController.commandRunner.getCommand<PConvertAndExplodeCommand>(CommandTypes.P_CONVERT_AND_EXPLODE) is not { } matches)
            return;
        matches.onCombinationAssembled += (combination, _) => onCombinationAssembled?.Invoke(combination);
        matches.onCombinationDestroyed += combination => onCombinationDestroyed?.Invoke(combination);
    }
}
