namespace Velmora.Game.Match3.View.Effects;

/// <summary>
/// Something borrowed from the pool that flies over the field. At its goal it
/// vanishes, its tail fades out, and it goes back by itself.
/// </summary>
public abstract class FlyingEffect : Component
{
    private readonly Action _release;

    /// <summary>All of it but the tail.</summary>
    [Field] private SceneObject _head = null!;

    /// <summary>Seconds that the tail takes to fade.</summary>
    [Field] private float _fadeTime = 0.6f;

    protected FlyingEffect()
    {
        _release = release;
        onArrived = arrive;
    }

    /// <summary>For the end of the tween that moves it.</summary>
    protected Action onArrived { get; }

    protected void begin()
    {
        _head.setActive(true);
        sceneObject.setActive(true);
    }

    protected virtual void arrive()
    {
        _head.setActive(false);
        Tween.sequence().on(transform).appendDelay(_fadeTime).onKill(_release);
    }

    protected void release() => EffectsPool.findOrCreate().returnEffectToPool(sceneObject);
}
