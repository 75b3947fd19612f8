using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Tells of the swaps and matches of a level.</summary>
public interface IMatchMonitor
{
    /// <summary>A swap begins; tells whether the field was at rest.</summary>
    event Action<bool> onStartSwitch;

    /// <summary>A swap was made, or a bonus tapped; then there is no second cell.</summary>
    event Action<Cell, Cell?>? onSwitched;

    event Action<Combination>? onCombinationAssembled;

    /// <summary>A match has been destroyed or has become a bonus.</summary>
    event Action<Combination>? onCombinationDestroyed;
}
