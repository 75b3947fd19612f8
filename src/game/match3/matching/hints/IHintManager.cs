using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>Shows the player a move, and takes it away again.</summary>
public interface IHintManager
{
    /// <summary>Hides the hint after a swap; either cell of the pair can be missing.</summary>
    void hideHint(SwitchPair switchPair);

    void setHintEnabled(bool enabled);

    void showHint(Combination hintCombination);

    /// <summary>Stops the tip animation of the pieces on these cells.</summary>
    void hidePossiblePreviousHint(List<Cell> cells);

    void hidePossiblePreviousHint(Cell[] cells);

    /// <summary>Hides everything and forgets what was shown.</summary>
    void hideAllHints();
}
