using System.Numerics;

namespace Velmora.Game.Economy.Flights;

/// <summary>A small icon of a currency that leaps out of the place where it was won and flies to the wallet bar.</summary>
public sealed class AdvancedFlyRewardComponent : Component
{
    private const float LEAP_TIME = 0.3f;
    private const float FLY_TIME = 0.45f;

    [Field] private Transform? _graphicsTransform;
    [Field] private Ease _interpolation = Ease.InQuad;
    [Field] private float _appearMinOffset = 0.25f;
    [Field] private float _appearMaxOffset = 0.7f;

    /// <summary>The path is made anew each time, since a window can change its shape between two wins.</summary>
    public void fly(Vector3 start, Vector3 end, Action onFlyEnded)
    {
        var moved = _graphicsTransform ?? throw new InvalidOperationException("Graphics transform is empty, please fill it to continue.");
        (start, end) = (start with { Z = 0 }, end with { Z = 0 });
        var looks = World.current.looks;
        var leap = new Vector3(
            Math.Max(_appearMinOffset, looks.range(-_appearMaxOffset, _appearMaxOffset)),
            looks.range(-_appearMaxOffset, _appearMaxOffset), 0);
        sceneObject.setActive(true);
        moved.position = start;
        Tween.sequence().on(moved)
            .append(moved.tweenPosition(start + leap, LEAP_TIME).ease(Ease.Linear))
            .append(moved.tweenPosition(end, FLY_TIME).ease(_interpolation))
            .onComplete(() =>
            {
                sceneObject.setActive(false);
                onFlyEnded();
            });
    }
}
