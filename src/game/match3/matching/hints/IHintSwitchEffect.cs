using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>Lets pieces lean towards where they should be swapped.</summary>
public interface IHintSwitchEffect
{
    /// <summary>Does nothing while it shows another swap.</summary>
    void showHint(Cell switchCell, Cell targetCell);

    void hideHint();
}
