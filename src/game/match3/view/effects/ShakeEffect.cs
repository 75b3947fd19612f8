using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Pushes resting pieces around struck cells away from a blast and lets them spring back: the nearer, the further and the sooner.</summary>
public sealed class ShakeEffect
{
    private const float TWEEN_TIME = 0.2f;
    private const float DELAY_COEF = 0.1f;

    private readonly HashSet<Cell> _cellsToAnimate = [];

    public void apply(Cell epicenter, IReadOnlyCollection<Cell> cells, ShakeTypes type, bool isInverted)
    {
        var (range, damping, delay) = type switch
        {
            ShakeTypes.EXPLOSION => (2f, 2f, 0.1f),
            ShakeTypes.ROCKET => (1f, 0f, 0f),
            ShakeTypes.JET => (0.5f, 2f, 0f),
            _ => (1.1f, 1f, 0f),
        };
        _cellsToAnimate.Clear();
        foreach (var target in cells)
            _cellsToAnimate.UnionWith(target.levelModel.getNeighborCells(target.positionInModel, true, true));
        foreach (var cell in _cellsToAnimate)
        {
            if (!cell.affectedByShakeEffect || cell.entity!.viewComponent is not EntityView piece || !piece.isRestingIn(cell))
                continue;
            var way = cell.position - epicenter.position;
            var distance = way.Length();
            if (distance < 1e-3f)
                continue;
            var push = way / distance * (range / (MathF.Pow(distance, damping) + 1)) * (isInverted ? -1 : 1);
            piece.shake(push, distance * DELAY_COEF + delay, TWEEN_TIME);
        }
    }
}
