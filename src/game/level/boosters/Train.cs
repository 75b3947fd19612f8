using System.Numerics;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Level.Boosters;

/// <summary>The train that runs through a row, from right to left.</summary>
public sealed class Train() : LineBooster(EffectNames.TRAIN_LAUNCH_EFFECT, TRAIN_SPEED)
{
    private const float TRAIN_SPEED = 8;

    public override InGameBoosterTypes type => InGameBoosterTypes.TRAIN;

    public override List<Cell> getTargets(Cell initCell) => initCell.levelModel.getRow(initCell.positionInModel.y);

    protected override (Vector3 start, Vector3 finish) findWay(Vector3 cell, Rect screen) =>
        (cell with { X = screen.max.X + START_MARGIN }, cell with { X = screen.x - END_MARGIN });
}
