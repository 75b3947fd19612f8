using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>The shapes that make one kind of match.</summary>
public interface ICombinationPattern
{
    /// <summary>What a match of these shapes turns into.</summary>
    BonusTypes typeToConvert();

    /// <summary>
    /// Each shape's size in cells and its cells inside that box, rows growing downwards. The cell that gets the bonus
    /// has <see cref="CombinationPatternBase.MARK"/> added to both coordinates.
    /// </summary>
    KeyValuePair<GridPosition, GridPosition[]>[] getVariations();

    void initialize();
}
