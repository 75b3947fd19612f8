using System.Numerics;
using Velmora.Engine;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A light that flies to a cell, where something comes into being when it arrives. Its tail fades out there.</summary>
public sealed class TrailEffect : Component
{
    [Field] private SceneObject _head = null!;
    [Field] private ParticleEffect _sparks = null!;
    [Field] private float _fadeTime = 0.6f;

    /// <summary>Flies straight.</summary>
    public void drop(Vector3 from, Vector3 to, float seconds)
    {
        begin(from);
        transform.tweenLocalPosition(to, seconds).ease(Ease.InQuad).onComplete(arrive);
    }

    /// <summary>Flies in a bow that is another one each time.</summary>
    public void fly(Vector3 from, Vector3 to, float seconds)
    {
        begin(from);
        var looks = World.current.looks;
        var past = from + new Vector3(looks.range(0.3f, 1.5f), looks.range(-2.3f, 2.3f), 0);
        transform.tweenLocalPath([past, past, to], seconds, PathKind.Bezier, 16).ease(Ease.InOutSine).onComplete(arrive);
    }

    private void begin(Vector3 from)
    {
        transform.localPosition = from;
        _head.setActive(true);
        sceneObject.setActive(true);
    }

    private void arrive()
    {
        _head.setActive(false);
        _sparks.stop();
        World.current.delays.add(_fadeTime, false, get<GameFieldEffect>()!.release);
    }
}
