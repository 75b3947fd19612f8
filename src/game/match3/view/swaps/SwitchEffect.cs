/*
 * Runs one PieceMove for each piece while scaleThrough changes its size in two halves, which
 * together last as long as the move.
 */
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.View.Swaps.SwitchEffectCommonMethods;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>Two pieces change places: the one that was moved swells and passes over the other.</summary>
public sealed class SwitchEffect : BaseSwitchEffect
{
    public const float MAX_SCALE = 1.1f;
    public const float MIN_SCALE = 0.9f;

    private static readonly float[] _above = [MAX_SCALE, 1];
    private static readonly float[] _below = [MIN_SCALE, 1];

    public override void show(Cell? startCell, Cell? destinationCell, Action? onComplete)
    {
        // An empty start cell completes at once, while an empty destination lets the piece travel
        // alone.
        if (startCell == null || destinationCell == null || SwitchView.viewOf(startCell) is not { } moving)
        {
            onComplete?.Invoke();
            return;
        }
        startMoveTween(moving, startCell, destinationCell, moving, onComplete);
        scaleThrough(moving.transform, Ease.Linear, SWITCH_ANIM_TIME / 2, _above);
        if (SwitchView.viewOf(destinationCell) is not { } other)
            return;
        // No completion here, or the caller would be told twice. Opposite directions give opposite
        // bows, so at halfway the two are 0.1 apart.
        startMoveTween(other, destinationCell, startCell, null, null);
        scaleThrough(other.transform, Ease.InOutQuad, SWITCH_ANIM_TIME / 2, _below);
    }
}
