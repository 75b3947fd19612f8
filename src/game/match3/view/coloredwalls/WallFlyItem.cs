using System.Numerics;
using Velmora.Game.Match3.View.Flights;

namespace Velmora.Game.Match3.View.ColoredWalls;

/// <summary>A gem on its way to the plate of a coloured wall.</summary>
public sealed class WallFlyItem : PathFlight
{
    private readonly Action _goBack;

    [Field] private SpriteRenderer _renderer = null!;

    /// <summary>How large the gem on the plate is.</summary>
    [Field] private float _finalScale = 1;

    public WallFlyItem() => _goBack = () => sceneObject.setActive(false);

    /// <summary>However the flight ends, the picture is free afterwards.</summary>
    public Tween fly(Vector3 from, Vector3 to, Sprite? sprite, float seconds)
    {
        layPath([from, to]);
        _renderer.sprite = sprite;
        transform.localScale = Vector3.One;
        sceneObject.setActive(true);
        transform.tweenScale(_finalScale, seconds).ease(Ease.InCubic);
        return followPath(seconds).ease(Ease.InCubic).onKill(_goBack);
    }

    protected override void onDisabled()
    {
        Tween.killAll(transform);
        base.onDisabled();
    }
}
