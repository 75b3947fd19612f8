using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>Something that the player can do, and what he can see of its outcome before he does it.</summary>
/// <param name="cell">The piece that moves, or the bonus that is tapped.</param>
/// <param name="partner">Where it goes; none for a tap.</param>
public sealed record Move(Cell cell, Cell? partner)
{
    /// <summary>The cells whose pieces go.</summary>
    public required List<Cell> pieces { get; init; }

    /// <summary>The cells whose elements are hit. Of a match, this is where it stands after the swap.</summary>
    public required List<Cell> grounds { get; init; }

    /// <summary>The cells next to a match, which feel it.</summary>
    public List<Cell> neighbors { get; init; } = [];

    /// <summary>The bonus that the match leaves behind.</summary>
    public BonusTypes made { get; init; }

    /// <summary>How many bonuses the player spends on it.</summary>
    public int spent { get; init; }

    /// <summary>How many hits land where gliders choose.</summary>
    public int gliderHits { get; init; }
}
