using System.Numerics;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A light that flies to a cell, where something comes into being when it arrives.</summary>
public sealed class TrailEffect : FlyingEffect, IGameFieldEffect
{
    private readonly Action _begin;
    private readonly Action _endFlight;
    private bool _hasArrived;

    public TrailEffect() => (_begin, _endFlight) = (begin, endFlight);

    public Vector3 startPoint { get; private set; }

    public Vector3 endPoint { get; private set; }

    /// <summary>Cells a second.</summary>
    public float speed { get; private set; }

    /// <summary>Seconds before it sets out.</summary>
    public float delay { get; private set; }

    /// <summary>Called at the arrival, and not when the flight is cut short.</summary>
    public Action? onComplete { get; set; }

    /// <summary>Sends a copy from the pool straight from one place of the field to another.</summary>
    public static IGameFieldEffect spawnEffect(SceneObject effectObject, Vector3 startPoint, Vector3 endPoint, float speed, float delay)
    {
        var trail = effectObject.get<TrailEffect>() ?? throw new ArgumentException($"{effectObject.name} is no trail.");
        (trail.startPoint, trail.endPoint, trail.speed, trail.delay) = (startPoint, endPoint, speed, delay);
        trail.launch();
        return trail;
    }

    protected override void arrive()
    {
        _hasArrived = true;
        base.arrive();
        onComplete?.Invoke();
    }

    private void launch()
    {
        _hasArrived = false;
        transform.localPosition = startPoint;
        transform.tweenLocalPosition(endPoint, speed)
            .atSpeed().delay(delay).ease(Ease.OutSine).onStart(_begin).onComplete(onArrived).onKill(_endFlight);
    }

    private void endFlight()
    {
        onComplete = null;
        if (!_hasArrived)
            release();
    }
}
