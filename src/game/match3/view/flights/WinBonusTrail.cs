using System.Numerics;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>A light that runs to a cell and glows there, until the cell's piece has become a bonus.</summary>
public sealed class WinBonusTrail : PathFlight
{
    private const float LIFE_AFTER_ARRIVAL = 3;

    private readonly Action _arrive;

    [Field] private Animator _animator = null!;

    private Action? _complete;

    public WinBonusTrail() => _arrive = arrive;

    public void launch(ReadOnlySpan<Vector3> path, float flyTime, Action? complete)
    {
        _complete = complete;
        layPath(path);
        sceneObject.setActive(true);
        followPath(flyTime).onComplete(_arrive);
    }

    private void arrive()
    {
        _animator.setTrigger("arrive");
        switchOffAfter(LIFE_AFTER_ARRIVAL);
        _complete?.Invoke();
    }
}
