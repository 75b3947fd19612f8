using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>
/// One match: real, or one swap away. In a hint <see cref="switchCell"/> holds the piece to move and
/// <see cref="targetCell"/> is where it goes; the possible-move search of the refill fills the two the other way round.
/// </summary>
public sealed class Combination
{
    public const int DEFAULT_MULTIPLIER = 1;

    /// <summary>The bonus that the match makes; SIMPLE for a plain match, NONE for what makes nothing.</summary>
    public BonusTypes type = BonusTypes.SIMPLE;

    public GemColors color = GemColors.NONE;

    public Cell? switchCell;

    public Cell? targetCell;

    public List<Cell> cells = [];

    /// <summary>Where the bonus will stand.</summary>
    public Cell? convertationLackingCell;

    /// <summary>How many bonuses the match makes.</summary>
    public int multiplier = DEFAULT_MULTIPLIER;

    /// <summary>Whether the match is a column of three or more.</summary>
    public bool isVertical => cells.Count >= 3 && cells[0].positionInModel.x == cells[1].positionInModel.x;

    /// <summary>The target cell, also when there is none, then the cells of the match.</summary>
    public IEnumerable<Cell?> getAllCellsInCombination()
    {
        yield return targetCell;
        foreach (var cell in cells)
            yield return cell;
    }
}
