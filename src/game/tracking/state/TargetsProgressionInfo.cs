/*
 * Holds the three goal percentages at one moment, rounded to two decimals.
 */
namespace Velmora.Game.Tracking.State;

/// <summary>How far the goals had come at one point of an attempt.</summary>
public sealed class TargetsProgressionInfo
{
    public float target1Percentage;
    public float target2Percentage;
    public float target3Percentage;

    /// <summary>
    /// Makes a new object of zeros at each call, so changing one doesn't affect another.
    /// </summary>
    public static TargetsProgressionInfo Empty => new();

    public static TargetsProgressionInfo of(TrackingLevelData level) => new()
    {
        target1Percentage = round(level.target1Percentage),
        target2Percentage = round(level.target2Percentage),
        target3Percentage = round(level.target3Percentage),
    };

    /// <summary>
    /// A share of 0.666 becomes 0.67.
    /// </summary>
    private static float round(float share) => (float)Math.Round(share, 2);
}
