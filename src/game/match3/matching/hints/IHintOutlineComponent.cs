using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>Runs lights around the cells of a hint.</summary>
public interface IHintOutlineComponent
{
    /// <summary>Does nothing while an outline is shown, or for fewer than two cells.</summary>
    void showHint(List<Cell> cells);

    void hideHint();
}
