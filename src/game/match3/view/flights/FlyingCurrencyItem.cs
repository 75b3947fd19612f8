using System.Numerics;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>One coin or crystal on its way from the field to a counter of the level screen.</summary>
public sealed class FlyingCurrencyItem : PathFlight
{
    /// <summary>Its sparks stay behind for a moment.</summary>
    private const float FADE_TIME = 0.4f;

    private readonly Action _arrive;

    [Field] private SceneObject _picture = null!;

    public FlyingCurrencyItem() => _arrive = arrive;

    /// <summary>Raised with the picture itself.</summary>
    public event Action<FlyingCurrencyItem>? arrived;

    /// <summary>What the counter adds when it arrives.</summary>
    public int amount { get; set; }

    /// <summary>Flies at so many world units a second. The flight can be awaited.</summary>
    public Tween launchAlognThePath(ReadOnlySpan<Vector3> path, float speed)
    {
        layPath(path);
        _picture.setActive(true);
        sceneObject.setActive(true);
        return followPath(pathLength / speed).onComplete(_arrive);
    }

    private void arrive()
    {
        _picture.setActive(false);
        switchOffAfter(FADE_TIME);
        arrived?.Invoke(this);
    }
}
