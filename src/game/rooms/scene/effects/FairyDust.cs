using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>A glittering trail that flies through the room, and bursts where it arrives.</summary>
public sealed class FairyDust : Component
{
    public Action? endFlyCallback;

    [Field] private SceneObject _trailObj = null!;
    [Field] private SceneObject _burstObj = null!;

    /// <summary>Is left behind on the way, and so outlasts the trail.</summary>
    [Field] private ParticleEffect? _glitter;

    private IDustFly? _currentFlyPattern;

    public enum FLY_TYPE { FORWARD = 0, BEZIER = 1, SIN = 2, COMPLEX = 3, CUSTOM = 4 }

    public void prepareFlying(Vector3 startPos, Vector3 targetPos, FLY_TYPE type)
    {
        _currentFlyPattern = type switch
        {
            FLY_TYPE.FORWARD => new DustFly_Forward(),
            FLY_TYPE.BEZIER => new DustFly_Bezier(),
            FLY_TYPE.SIN => new DustFly_Sin(),
            FLY_TYPE.COMPLEX => new DustFly_Complex(),
            FLY_TYPE.CUSTOM => new DustFly_Custom(),
            _ => _currentFlyPattern,
        };
        _trailObj.setActive(false);
        _currentFlyPattern!.endFlyCallback = onArrived;
        _currentFlyPattern.prepareFlying(transform, startPos, targetPos);
    }

    public void setup(params object[] arguments)
    {
        if (arguments.Length > 0)
            _currentFlyPattern?.setup(arguments);
    }

    public void startFly()
    {
        _trailObj.setActive(true);
        _burstObj.setActive(false);
        _glitter?.play();
        _currentFlyPattern!.start();
    }

    protected override void onFrame()
    {
        if (_currentFlyPattern is { isMoveByUpdate: true })
            _currentFlyPattern.singleFrameMove();
    }

    private void onArrived()
    {
        _trailObj.setActive(false);
        _burstObj.setActive(true);
        _glitter?.stop();
        endFlyCallback?.Invoke();
    }
}
