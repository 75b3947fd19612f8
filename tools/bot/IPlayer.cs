namespace Velmora.Tools.Bot;

/// <summary>A way to play.</summary>
public interface IPlayer
{
    /// <summary>Picks one of the moves, of which there is at least one.</summary>
    Move choose(List<Move> moves);
}
