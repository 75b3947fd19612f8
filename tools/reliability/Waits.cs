namespace Velmora.Tools.Reliability;

/// <summary>How long many answers took.</summary>
/// <param name="all">In milliseconds, the shortest first.</param>
/// <param name="work">What the processors did meanwhile for host and players, in milliseconds.</param>
public sealed record Waits(double[] all, double work)
{
    private const double LONGEST_MEDIAN = 50;

    public bool areShort => all.Length > 0 && at(0.5) < LONGEST_MEDIAN;

    public override string ToString() => all.Length == 0
        ? "Nobody was answered."
        : $"{all.Length} answers: half of them within {at(0.5):F0} ms, 95 of 100 within {at(0.95):F0} ms, all within {all[^1]:F0} ms; "
            + $"each cost {work / all.Length:F2} ms of a processor, for the host and the players";

    private double at(double share) => all[(int)(share * all.Length)];
}
