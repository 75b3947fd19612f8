/*
 * Adds to the current Z angle each frame, in step with game time, so a full turn takes 18 seconds.
 */
using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Turns the rays behind a gift.</summary>
public sealed class GiftBoxGlowRotation : Component
{
    private const float DEGREES_A_SECOND = 20;

    protected override void onFrame() =>
        transform.localRotation += new Vector3(0, 0, World.current.clock.deltaTime * DEGREES_A_SECOND);
}
