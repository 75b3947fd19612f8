using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>One way for the fairy dust to fly.</summary>
public interface IDustFly
{
    Action? endFlyCallback { get; set; }

    /// <summary>Whether it is to be moved each frame.</summary>
    bool isMoveByUpdate { get; }

    void prepareFlying(Transform obj, Vector3 startPos, Vector3 finishPos);

    void singleFrameMove();

    void setup(params object[] arguments);

    void start();
}
