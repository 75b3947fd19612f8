namespace Velmora.Server.Events.Generator;

/// <summary>The pace of the generators.</summary>
public sealed class GeneratorPlan
{
    private const int A_WEEK = 7 * 24 * 60;

    /// <summary>From one claim to the next. A little less than a day, so that a player can keep their hour.</summary>
    public int cooldownMinutes = 22 * 60;

    public void check()
    {
        if (cooldownMinutes is < 1 or > A_WEEK)
            throw new InvalidDataException("cooldownMinutes must be at least 1, and a week at most");
    }
}
