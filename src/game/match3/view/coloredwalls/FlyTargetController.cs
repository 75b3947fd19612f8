using System.Numerics;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Flights;

namespace Velmora.Game.Match3.View.ColoredWalls;

/// <summary>Lets the gems that count for one coloured wall fly to its plate.</summary>
public sealed class FlyTargetController : IFlyTargetController
{
    /// <summary>World units a second.</summary>
    public const float kSpeed = 6;
    public const int kElementsInPool = 10;

    private readonly FlightPool<WallFlyItem> _pool;

    private (Target? target, Sprite? sprite) _icon;

    /// <param name="wall">The picture of the wall. The pool lies beside it on the field, and goes when it goes.</param>
    public FlyTargetController(Component wall)
    {
        var poolRoot = new SceneObject("FlyTargetControllerPool", wall.transform.parent);
        wall.lifetimeToken.Register(poolRoot.destroy);
        _pool = new FlightPool<WallFlyItem>(Resources.load<SceneObject>("Prefabs/GameScene/Flights/fly_to_wall")!, poolRoot.transform);
        _pool.prepare(kElementsInPool);
    }

    public Tween start(Vector3 startPos, Vector3 endPos, Target target, float? seconds = null)
    {
        if (_icon.target != target)
            _icon = (target, target.getView());
        return _pool.take().fly(startPos, endPos, _icon.sprite, seconds ?? Vector3.Distance(startPos, endPos) / kSpeed);
    }
}
