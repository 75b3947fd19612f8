using System.Numerics;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Level.Boosters;

/// <summary>The firework that rises through a column.</summary>
public sealed class Firework() : LineBooster(EffectNames.FIREWORK_LAUNCH_EFFECT, SPEED)
{
    private const float SPEED = 11;

    public override InGameBoosterTypes type => InGameBoosterTypes.FIREWORKS;

    public override List<Cell> getTargets(Cell initCell) => initCell.levelModel.getColumn(initCell.positionInModel.x);

    protected override (Vector3 start, Vector3 finish) findWay(Vector3 cell, Rect screen) =>
        (cell with { Y = screen.y - START_MARGIN }, cell with { Y = screen.max.Y + END_MARGIN });
}
