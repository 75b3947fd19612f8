using System.Numerics;
using Velmora.Engine;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A light that flies to a cell, where something comes into being when it arrives.</summary>
public sealed class TrailEffect : Component
{
    /// <summary>Sets out after a delay. A flight that is cut short doesn't arrive.</summary>
    public void launch(Vector3 from, Vector3 to, float speed, float delay, Action onArrived)
    {
        transform.localPosition = from;
        sceneObject.setActive(true);
        get<TrailRenderer>()?.clear();
        transform.tweenLocalPosition(to, speed).atSpeed().ease(Ease.OutSine).delay(delay).onComplete(() =>
        {
            get<GameFieldEffect>()!.release();
            onArrived();
        });
    }
}
