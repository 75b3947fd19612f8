using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>What the player sees of a hint, beside the tip animation of the pieces themselves.</summary>
public interface IHintView
{
    /// <summary>Runs lights around the cells; does nothing while they run, or for fewer than two cells.</summary>
    void showOutline(List<Cell> cells);

    void hideOutline();

    /// <summary>Nudges a piece towards the cell where it should go, or two bonuses towards each other.</summary>
    void showNudge(Cell switchCell, Cell targetCell, bool bothPieces);

    void hideNudge();
}
