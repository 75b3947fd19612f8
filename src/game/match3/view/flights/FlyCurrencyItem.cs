using System.Numerics;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>One coin or crystal of a fan that flies to the wallet bar.</summary>
public sealed class FlyCurrencyItem : PathFlight
{
    /// <summary>Its sparks stay behind for a moment.</summary>
    private const float FADE_TIME = 0.2f;

    private readonly Action _setOut;
    private readonly Action _flyEnd;

    [Field] private SceneObject _picture = null!;
    [Field] private List<ParticleEffect> _particleSystems = [];

    private int _awardValue;
    private Tween _tween;

    public FlyCurrencyItem()
    {
        _setOut = setOut;
        _flyEnd = flyEnd;
    }

    /// <summary>It sets out with so much.</summary>
    public event Action<int>? flyStartCallback;

    /// <summary>It has arrived with so much.</summary>
    public event Action<int>? flyEndCallback;

    /// <summary>Sets out after the delay, and isn't seen until then. With rotation its top points to where it flies.</summary>
    public void startFlyByPath(ReadOnlySpan<Vector3> path, int award, float timeToFly, float delay, bool withRotation)
    {
        _awardValue = award;
        layPath(path);
        transform.angle = withRotation ? float.RadiansToDegrees(MathF.Atan2(-straightWay.X, straightWay.Y)) : 0;
        _picture.setActive(false);
        sceneObject.setActive(true);
        _tween = followPath(timeToFly).delay(delay).onStart(_setOut).onComplete(_flyEnd);
    }

    /// <summary>Is there at once.</summary>
    public void completeTween() => _tween.complete();

    private void setOut()
    {
        _picture.setActive(true);
        _particleSystems.ForEach(static particles => particles.play());
        flyStartCallback?.Invoke(_awardValue);
    }

    private void flyEnd()
    {
        _picture.setActive(false);
        _particleSystems.ForEach(static particles => particles.stop());
        switchOffAfter(FADE_TIME);
        flyEndCallback?.Invoke(_awardValue);
    }
}
