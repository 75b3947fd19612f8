namespace Velmora.Tools.Reliability;

/// <summary>How long many answers took, in milliseconds, the shortest first.</summary>
public sealed record Waits(double[] all)
{
    private const double LONGEST_MEDIAN = 50;

    public bool areShort => all.Length > 0 && at(0.5) < LONGEST_MEDIAN;

    public override string ToString() => all.Length == 0
        ? "Nobody was answered."
        : $"{all.Length} answers: half of them within {at(0.5):F0} ms, 95 of 100 within {at(0.95):F0} ms, all within {all[^1]:F0} ms";

    private double at(double share) => all[(int)(share * all.Length)];
}
