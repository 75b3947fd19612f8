using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Sends out the rockets of a bonus: two along its line, four in a cross, or twelve in three lanes each way.</summary>
public sealed class RocketDestroyEffect : GameFieldEffect
{
    /// <summary>Cells a second.</summary>
    public const float ROCKET_SPEED = 22;

    /// <summary>Far beyond the edge of the widest screen.</summary>
    public const float MAX_ROCKET_DISTANCE = 60;

    private const float EFFECT_LIFETIME = 1;

    private static readonly GridPosition[] _directions = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    /// <summary>What the rocket was swapped with. Its cell can't tell when a glider has brought it.</summary>
    public DoubleBonusTypes doubleBonusType { get; set; }

    public bool isVertical() => name == nameof(BonusTypes.ROCKET_V);

    public bool isMatchedWithRocket() => doubleBonusType == DoubleBonusTypes.ROCKET_ROCKET;

    public bool isMatchedWithBomb() => doubleBonusType == DoubleBonusTypes.ROCKET_BOMB;

    public override void initialize(Transform? parent = null)
    {
        type = Types.DESTROY;
        ignoreChangeAnimatorState = true;
        globalEffectLifetime = EFFECT_LIFETIME;
    }

    public override void applyEffect()
    {
        showTemplate(isMatchedWithBomb() ? EffectNames.ROCKET_BOMB_EXPLOSION_NAME : EffectNames.ROCKET_INIT_EXPLOSION_NAME);
        var lanes = isMatchedWithBomb() ? 1 : 0;
        foreach (var direction in _directions)
            if (isMatchedWithRocket() || isMatchedWithBomb() || isVertical() == (direction.x == 0))
                for (var lane = -lanes; lane <= lanes; lane++)
                    launchRocket(direction, direction.x == 0 ? (lane, 0) : (0, lane));
        base.applyEffect();
    }

    /// <summary>Where a rocket ends that starts some columns and rows beside the cell: at what stops it, or far outside.</summary>
    public Vector3 findDestinationPoint(GridPosition direction, GridPosition shift)
    {
        var model = cellForEffect!.levelModel;
        for (var at = cellForEffect.positionInModel + shift;
            at.x >= 0 && at.y >= 0 && at.x < model.levelSize.x && at.y < model.levelSize.y;
            at += direction)
            if (model.getCell(at) is { } cell && cell.isStopRocketPatternSearch())
                return cell.position;
        return cellForEffect.position + toWay(shift) + toWay(direction) * MAX_ROCKET_DISTANCE;
    }

    protected override void onRecycled() => doubleBonusType = DoubleBonusTypes.NONE;

    private void launchRocket(GridPosition direction, GridPosition shift)
    {
        var angle = MathF.Atan2(-direction.y, direction.x) * 180 / MathF.PI - 90;
        pool.getEffectInstanceByName(EffectNames.ROCKET_TO_LAUNCH_NAME)?.get<RocketFlight>()!
            .launch(creator, cellForEffect!.position + toWay(shift), findDestinationPoint(direction, shift), angle);
    }

    private static Vector3 toWay(GridPosition steps) => new Vector3(steps.x, -steps.y, 0) * Cell.SIZE;
}
