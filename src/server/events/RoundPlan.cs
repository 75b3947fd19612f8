namespace Velmora.Server.Events;

/// <summary>The rhythm of the rounds.</summary>
public sealed class RoundPlan
{
    private const int A_YEAR = 365 * 24;

    /// <summary>How long the events of a round are played.</summary>
    public int playHours;

    /// <summary>In so many hours before its end a round is no longer offered: too little is left of it.</summary>
    public int lastCallHours;

    /// <summary>The pause before the next round.</summary>
    public int pauseHours;

    public void check()
    {
        if (playHours is < 1 or > A_YEAR || pauseHours is < 0 or > A_YEAR || lastCallHours < 0 || lastCallHours >= playHours)
            throw new InvalidDataException("playHours must be more than lastCallHours, and no number negative or more than a year");
    }
}
