using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Sends out the rockets of a bonus: two along its line, four in a cross, or twelve in three lanes each way.</summary>
public sealed class RocketDestroyEffect(EffectsPool pool)
{
    /// <summary>Far beyond the edge of the widest screen.</summary>
    private const int MAX_ROCKET_DISTANCE = 60;

    private static readonly GridPosition[] _vertical = [(0, 1), (0, -1)];
    private static readonly GridPosition[] _horizontal = [(1, 0), (-1, 0)];

    public void apply(Cell cell, EntityExplosionTypes kind)
    {
        pool.play(kind == EntityExplosionTypes.ROCKET_BOMB ? "rocket_bomb_explosion_effect" : "rocket_initial_explosion_effect", cell.position);
        if (kind != EntityExplosionTypes.ROCKET_H)
            launch(cell, _vertical, kind);
        if (kind != EntityExplosionTypes.ROCKET_V)
            launch(cell, _horizontal, kind);
    }

    private void launch(Cell cell, GridPosition[] directions, EntityExplosionTypes kind)
    {
        var lanes = kind == EntityExplosionTypes.ROCKET_BOMB ? 1 : 0;
        foreach (var direction in directions)
            for (var lane = -lanes; lane <= lanes; lane++)
                launch(cell, direction, direction.x == 0 ? (lane, 0) : (0, lane));
    }

    private void launch(Cell cell, GridPosition direction, GridPosition shift)
    {
        var start = cell.position + new Vector3(shift.x, -shift.y, 0);
        var stop = findStop(cell.levelModel, cell.positionInModel + shift, direction);
        var end = stop?.position ?? start + new Vector3(direction.x, -direction.y, 0) * MAX_ROCKET_DISTANCE;
        if (Vector3.DistanceSquared(start, end) > 0.01f)
            pool.getEffectInstanceByName("rocket_to_launch")?.get<RocketFlight>()!.launch(start, end, stop != null);
        else
            pool.play("rocket_meets_obstacle_effect", start);
    }

    private static Cell? findStop(LevelModel model, GridPosition position, GridPosition direction)
    {
        for (; position.x >= 0 && position.y >= 0 && position.x < model.levelSize.x && position.y < model.levelSize.y; position += direction)
            if (model.getCell(position) is { } cell && cell.isStopRocketPatternSearch())
                return cell;
        return null;
    }
}
