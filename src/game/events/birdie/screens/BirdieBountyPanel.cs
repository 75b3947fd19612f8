using System.Numerics;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>A message of the birdie bounty that springs up over its tree.</summary>
public sealed class BirdieBountyPanel : Component
{
    [Field] private float _duration = 1;
    [Field] private Curve _ease = null!;

    public void show() => showAsync().forget();

    public Task showAsync()
    {
        sceneObject.setActive(true);
        Tween.killAll(transform);
        transform.localScale = Vector3.Zero;
        var growth = transform.tweenScale(1, _duration).ease(_ease);
        return Delay.until(() => !growth.isPlaying || !exists(this) || !sceneObject.isActive);
    }

    public void hide() => sceneObject.setActive(false);
}
