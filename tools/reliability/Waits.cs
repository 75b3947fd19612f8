namespace Velmora.Tools.Reliability;

/// <summary>How long many answers took.</summary>
/// <param name="all">In milliseconds, the shortest first.</param>
/// <param name="work">What the processors did meanwhile for the host, in milliseconds.</param>
public sealed record Waits(double[] all, double work)
{
    /// <summary>Whether half of them came within so many milliseconds.</summary>
    public bool areWithin(double milliseconds) => all.Length > 0 && at(0.5) < milliseconds;

    public override string ToString() => all.Length == 0
        ? "Nobody was answered."
        : $"{all.Length} answers: half of them within {at(0.5):F1} ms, 95 of 100 within {at(0.95):F0} ms, all within {all[^1]:F0} ms; "
            + $"each cost {work / all.Length:F2} ms of a processor";

    private double at(double share) => all[(int)(share * all.Length)];
}
