using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>The answer to a swipe that can't become a swap.</summary>
public interface IWrongSwitchEffect
{
    /// <param name="switchCell">The cell that was touched.</param>
    /// <param name="direction">Steps in columns and rows; rows grow downwards.</param>
    void show(Cell? switchCell, GridPosition direction);

    /// <summary>Brings it to its end at once.</summary>
    void hide();
}
