using System.Numerics;
using Velmora.Engine;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>One coin or crystal on its way to the wallet bar.</summary>
public sealed class FlyCurrencyItem : Component
{
    /// <summary>Its sparks stay behind for a moment.</summary>
    private const float FADE_TIME = 0.2f;
    private const float TURN = -360;

    [Field] private SpriteRenderer _renderer = null!;
    [Field] private ParticleEffect _sparks = null!;

    private Tween? _tween;

    /// <param name="onStart">It sets out, after the delay.</param>
    /// <param name="onArrived">It has arrived.</param>
    /// <param name="onGone">Nothing of it is seen any more.</param>
    public void fly(Vector3 from, Vector3 to, float seconds, float delay, bool withRotation, Action onStart, Action onArrived, Action onGone)
    {
        transform.position = from;
        transform.angle = 0;
        _renderer.enabled = false;
        sceneObject.setActive(true);
        _tween = transform.tweenPosition(to, seconds).ease(Ease.Linear).delay(delay).onStart(setOut).onComplete(arrive);

        void setOut()
        {
            _renderer.enabled = true;
            _sparks.play();
            if (withRotation)
                _renderer.transform.tweenAngle(TURN, seconds).from(Vector3.Zero).ease(Ease.Linear);
            onStart();
        }

        void arrive()
        {
            _tween = null;
            _renderer.enabled = false;
            _sparks.stop();
            onArrived();
            World.current.delays.add(FADE_TIME, false, onGone);
        }
    }

    /// <summary>Is there at once.</summary>
    public void completeTween() => _tween?.complete();
}
