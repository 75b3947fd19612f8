using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Reshuffle;

/// <summary>Tells the player that the field is shuffled, and sets the pace.</summary>
public interface IReshuffleView
{
    /// <summary>Says that no move is left, and calls back once when the pieces are to be shuffled.</summary>
    void showNoMovesLabel(Action needToStartLogicReshuffle);

    /// <summary>For a shuffle that no message announces.</summary>
    void playShuffleSound();

    /// <summary>A piece flies to its new cell.</summary>
    void movePiece(Entity entity, Cell cell, float seconds);

    /// <summary>The pieces have landed. Says so where there is still no move, and calls back once when everything has been shown.</summary>
    void endReshuffle(bool isSuccess, Action reshuffleAnimationEnded);
}
