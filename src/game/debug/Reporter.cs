/*
 * Adds up how far the path of a single finger turns, frame by frame, and activates the console
 * once the sum makes enough full circles. Any other number of fingers clears the progress. Turns
 * to the left and right cancel out, so scribbling to and fro adds little, while circles count in
 * either direction.
 */
using System.Numerics;

namespace Velmora.Game.Debug;

/// <summary>Opens the testers' console when they draw circles on the screen.</summary>
public sealed class Reporter : Component
{
    private const float SMALLEST_STEP = 12;

    [Field] private SceneObject? _console;

    private Vector2? _lastPoint;
    private float? _lastAngle;
    private float _turned;

    /// <summary>How many circles open it.</summary>
    [Field] public int numOfCircleToShow { get; set; } = 2;

    protected override void onCreated() => sceneObject.survivesSceneChange = true;

    protected override void onFrame()
    {
        if (RawInput.current.fingers.Count != 1)
        {
            (_lastPoint, _lastAngle, _turned) = (null, null, 0);
            return;
        }
        var point = RawInput.current.fingers[0].position;
        // The first point gives a step of zero. Short steps leave _lastPoint in place, so slow
        // movement adds up until it reaches SMALLEST_STEP.
        var step = point - (_lastPoint ??= point);
        if (step.Length() < SMALLEST_STEP)
            return;
        var angle = MathF.Atan2(step.Y, step.X);
        // The remainder brings the difference into the range from -π to π. Going from 3.0 to -3.0
        // thus counts as a turn of about 0.28, not -6. The first angle adds 0.
        _turned += MathF.IEEERemainder(angle - (_lastAngle ?? angle), MathF.Tau);
        (_lastPoint, _lastAngle) = (point, angle);
        if (MathF.Abs(_turned) / MathF.Tau < numOfCircleToShow)
            return;
        _turned = 0;
        _console?.setActive(true);
    }
}
