using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>Counts the reshuffles of a game and gives them the time that a screen would take.</summary>
public sealed class ReshuffleCounter(LevelModel model) : IReshuffleView
{
    private const float MESSAGE_SECONDS = 1.5f;

    public int count { get; private set; }

    public void showNoMovesLabel(Action needToStartLogicReshuffle)
    {
        count++;
        model.clock.after(MESSAGE_SECONDS, needToStartLogicReshuffle);
    }

    public void playShuffleSound()
    {
    }

    public void movePiece(Entity entity, Cell cell, float seconds)
    {
    }

    public void endReshuffle(bool isSuccess, Action reshuffleAnimationEnded) => reshuffleAnimationEnded();
}
