using System.Numerics;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>A picture that flies from the field to a panel, with a trail of sparks.</summary>
public abstract class FlyItem : PathFlight
{
    /// <summary>The sparks outlive the picture by so many seconds.</summary>
    private const float TRAIL_FADE_TIME = 0.5f;

    private readonly Action _arrive;
    private readonly Func<float, float, float> _ease;

    private Curve _scaleCurve = null!;

    protected FlyItem()
    {
        _arrive = complete;
        _ease = ease;
    }

    /// <summary>It has arrived, and says its <see cref="Result"/>.</summary>
    public event Action<int>? ItemFlyEnded;

    public bool isFlying { get; private set; }

    [Field] public SpriteRenderer spriteComp { get; private set; } = null!;

    /// <summary>The sparks of its trail.</summary>
    [Field] public List<ParticleEffect> particleSystems { get; private set; } = [];

    protected abstract int Result { get; }

    /// <summary>Is there at once.</summary>
    public void complete()
    {
        if (isFlying)
            onFlyComplete(Result);
    }

    /// <summary>Shows the picture at the beginning of its path.</summary>
    protected void preSetup(Sprite? sprite, ReadOnlySpan<Vector3> path)
    {
        layPath(path);
        spriteComp.sprite = sprite;
        transform.localRotation = Vector3.Zero;
        transform.localScale = Vector3.One;
        sceneObject.setActive(true);
        isFlying = true;
        foreach (var particles in particleSystems)
            particles.play();
    }

    /// <summary>The flight of a piece: the longer the path, the longer it takes.</summary>
    protected void doPath(Curve scaleCurve)
    {
        _scaleCurve = scaleCurve;
        followPath(pathLength / AnimationParameters.Instance.TARGET_FLYING_SPEED).ease(_ease).onComplete(_arrive);
    }

    /// <summary>The flight of a large thing, which has one scale halfway and another at the end.</summary>
    protected void doPath(float upScale, float finalScale)
    {
        var seconds = straightWay.flat().Length() / AnimationParameters.Instance.TARGET_FLYING_SPEED;
        transform.tweenScale(upScale, seconds / 2);
        transform.tweenScale(finalScale, seconds / 2).delay(seconds / 2).ease(Ease.InOutSine);
        followPath(seconds).ease(Ease.InQuad).onComplete(_arrive);
    }

    protected override void onDisabled()
    {
        ResetData();
        base.onDisabled();
    }

    private void onFlyComplete(int result)
    {
        ResetData();
        switchOffAfter(TRAIL_FADE_TIME);
        ItemFlyEnded?.Invoke(result);
    }

    private void ResetData()
    {
        isFlying = false;
        Tween.killAll(this);
        Tween.killAll(transform);
        spriteComp.sprite = null;
        foreach (var particles in particleSystems)
            particles.stop();
    }

    /// <summary>The scale follows the time, not the way, and only the ease is told the time.</summary>
    private float ease(float elapsed, float duration)
    {
        changeScale(elapsed / duration, _scaleCurve);
        return AnimationParameters.Instance.flyingTargetsSpeed.animationCurve.evaluate(elapsed / duration);
    }

    private void changeScale(float t, Curve scaleCurve) => transform.localScale = Vector3.One * (1 + scaleCurve.evaluate(t));
}
