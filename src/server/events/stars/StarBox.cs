namespace Velmora.Server.Events.Stars;

/// <summary>One kind of box in one heat.</summary>
/// <param name="key">From 1.</param>
/// <param name="winners">Who has one, under the ids that may be shown.</param>
public sealed record StarBox(int key, int stars, StarsRules.BoxPlan plan, HashSet<string> winners)
{
    public const int UNLIMITED = -1;

    public int left => plan.limit == UNLIMITED ? UNLIMITED : Math.Max(0, plan.limit - winners.Count);
}
