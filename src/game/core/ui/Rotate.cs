/*
 * Reads the rotation once at the first frame, then writes its own copy back every frame, so a
 * rotation set elsewhere later is overwritten.
 */
using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Turns an object about its upright axis.</summary>
public sealed class Rotate : Component
{
    private const float DEGREES_A_SECOND = 100;

    private Vector3 _angle;

    protected override void onFirstFrame() => _angle = transform.localRotation;

    protected override void onFrame()
    {
        // A full turn takes 3.6 seconds of game time.
        _angle.Y += World.current.clock.deltaTime * DEGREES_A_SECOND;
        transform.localRotation = _angle;
    }
}
