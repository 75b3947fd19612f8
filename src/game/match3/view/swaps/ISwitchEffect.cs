using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>A way in which pieces are seen to be swapped. It moves pictures only, and can show several swaps at once.</summary>
public interface ISwitchEffect
{
    /// <summary>Starts while the pieces are still in their old cells.</summary>
    void show(Cell? startCell, Cell? destinationCell, Action? onComplete);

    /// <summary>Brings the move that was started last to its end at once.</summary>
    void hide();

    /// <summary>Whether the move that was started last goes on.</summary>
    bool isPlaying();

    /// <summary>Seconds for which the swap counts as running.</summary>
    float getEffectDuration();
}
