using System.Numerics;
using Velmora.Game.Match3.View.Flights;

namespace Velmora.Game.Match3.View.BirdHouses;

/// <summary>One bird between its house and its cell.</summary>
public sealed class BirdHouseFlyItem : PathFlight
{
    private readonly Action _land;

    private Action? _onComplete;

    public BirdHouseFlyItem() => _land = land;

    public bool isFlying => sceneObject.activeSelf;

    public void fly(ReadOnlySpan<Vector3> path, float seconds, Action? onComplete)
    {
        _onComplete = onComplete;
        layPath(path);
        sceneObject.setActive(true);
        followPath(seconds).onComplete(_land);
    }

    private void land()
    {
        sceneObject.setActive(false);
        _onComplete?.Invoke();
    }
}
