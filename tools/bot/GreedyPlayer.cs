namespace Velmora.Tools.Bot;

/// <summary>Takes the move that clears the most, whatever the level asks for, and sets bonuses off as soon as it has them.</summary>
public sealed class GreedyPlayer : IPlayer
{
    /// <summary>A new bonus is worth about what it will clear.</summary>
    private const int MADE = 5;

    public Move choose(List<Move> moves) => moves.MaxBy(move => move.pieces.Count + move.gliderHits + (move.made > 0 ? MADE : 0))!;
}
