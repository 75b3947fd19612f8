using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>A swap that consists of pieces moving from cell to cell.</summary>
public abstract class BaseSwitchEffect : ISwitchEffect
{
    protected const float SWITCH_ANIM_TIME = AnimationParameters.SWITCH_ANIM_TIME;

    /// <summary>The move that was started last.</summary>
    protected Tween startTween { get; set; }

    public abstract void show(Cell? startCell, Cell? destinationCell, Action? onComplete);

    public void hide() => startTween.complete();

    public bool isPlaying() => startTween.isPlaying;

    public virtual float getEffectDuration() => SWITCH_ANIM_TIME;

    /// <summary>Takes a piece over from whatever moved it, and sends it off with its sparks; see <see cref="PieceMove.start"/>.</summary>
    protected void startMoveTween(EntityView piece, Cell from, Cell to, EntityView? raised, Action? onComplete,
        Action<EntityView, Cell, Cell, Action?>? next = null)
    {
        piece.rest();
        startTween = PieceMove.start(piece, from, to, raised, onComplete, next);
        piece.changeStateOfSwipeEffect(true, SwitchEffectCommonMethods.chooseSwipeDirection(from, to));
    }
}
