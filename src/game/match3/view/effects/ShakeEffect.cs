using System.Numerics;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>
/// Pushes resting pieces around struck cells away from a blast and lets them spring back: the nearer, the further and the sooner.
/// </summary>
public sealed class ShakeEffect
{
    private readonly HashSet<Cell> _cellsToAnimate = [];

    /// <summary>Shakes as the scene's <see cref="AnimationParameters"/> say for that kind of blast.</summary>
    public void apply(Cell epicenter, IReadOnlyList<Cell> targets, ShakeTypes type, bool invert)
    {
        var set = AnimationParameters.Instance;
        var (delayCoef, range, damping, time, delay) = type switch
        {
            ShakeTypes.EXPLOSION => (set.EXPLOSION_SHAKING_DELAY_COEF, set.EXPLOSION_SHAKING_RANGE_COEF, set.EXPLOSION_SHAKING_DAMPING,
                set.EXPLOSION_SHAKING_TWEEN_TIME, set.EXPLOSION_SHAKING_DELAY),
            ShakeTypes.ROCKET => (set.ROCKET_SHAKING_DELAY_COEF, set.ROCKET_SHAKING_RANGE_COEF, set.ROCKET_SHAKING_DAMPING,
                set.ROCKET_SHAKING_TWEEN_TIME, set.ROCKET_SHAKING_DELAY),
            ShakeTypes.JET => (set.JET_SHAKING_DELAY_COEF, set.JET_SHAKING_RANGE_COEF, set.JET_SHAKING_DAMPING, set.JET_SHAKING_TWEEN_TIME,
                set.JET_SHAKING_DELAY),
            _ => (set.RR_SHAKING_DELAY_COEF, set.RR_SHAKING_RANGE_COEF, set.RR_SHAKING_DAMPING, set.RR_SHAKING_TWEEN_TIME,
                set.RR_SHAKING_DELAY),
        };
        applyShakeEffectUsingParameters(epicenter, targets, delayCoef, range, damping, time, delay, invert);
    }

    /// <summary>
    /// A piece at the distance d sets out after d × <paramref name="shakingDelayCoef"/> seconds and the delay, and goes
    /// <paramref name="rangeShakingCoef"/> / (d ^ <paramref name="damping"/> + 1) far. Each way takes <paramref name="tweeTime"/>.
    /// </summary>
    public void applyShakeEffectUsingParameters(Cell epicenter, IReadOnlyList<Cell> targets, float shakingDelayCoef, float rangeShakingCoef,
        float damping, float tweeTime, float delayBeforeEffectApplies, bool invert)
    {
        _cellsToAnimate.Clear();
        for (var i = 0; i < targets.Count; i++)
            foreach (var neighbor in epicenter.levelModel.getNeighborCells(targets[i].positionInModel, true, true))
                _cellsToAnimate.Add(neighbor);
        foreach (var cell in _cellsToAnimate)
        {
            // What falls, is swapped or whirls goes on with that.
            if (cell == epicenter || !cell.affectedByShakeEffect || cell.entity!.viewComponent is not EntityView piece
                || !piece.isRestingIn(cell))
                continue;
            var way = cell.position - epicenter.position;
            var distance = way.Length();
            var push = Vector3.Normalize(way) * (rangeShakingCoef / (MathF.Pow(distance, damping) + 1));
            piece.shake(invert ? -push : push, distance * shakingDelayCoef + delayBeforeEffectApplies, tweeTime);
        }
    }
}
