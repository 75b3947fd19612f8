using System.Numerics;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>A piece with additional moves on its way to their counter.</summary>
public sealed class FlyAdditionalMoves : FlyItem
{
    protected override int Result => 0;

    public void startFlyByPathToTarget(ReadOnlySpan<Vector3> path, Sprite? sprite)
    {
        preSetup(sprite, path);
        doPath(AnimationParameters.Instance.flyingTargetsScale.animationCurve);
    }
}
