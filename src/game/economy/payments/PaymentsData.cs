using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy.Payments;

/// <summary>The part of the player's progress that makes sure that each reward is paid once.</summary>
[KeepsUnknown]
public sealed class PaymentsData
{
    /// <summary>The notes of what has been paid, the newest last.</summary>
    public List<string> paid = [];

    /// <summary>The claims that the server has not answered yet.</summary>
    public List<PendingClaim> claims = [];

    /// <summary>What has been earned and not yet handed over.</summary>
    public List<Prize> promised = [];

    /// <summary>What the player has paid for those notes that are not of a reward.</summary>
    public Dictionary<string, CurrencyContainer> costs = [];

    /// <summary>Forgets the oldest once there are too many.</summary>
    public void note(string debt)
    {
        paid.Add(debt);
        forgetOldest();
    }

    /// <summary>
    /// Takes over what another copy of the same player's progress knows: what was earned there is not paid again, what was spent
    /// there is spent here too, and what was claimed there still gets its answer. Promises stay with the levels that have earned them.
    /// </summary>
    /// <param name="other">Of the copy that is given up.</param>
    /// <param name="purse">Pays what the other copy has spent. What it can't pay stays a debt, which the server knows.</param>
    /// <param name="shared">Of the last progress that both have gone on from: nothing in it is spent again.</param>
    /// <returns>Whether there was anything new.</returns>
    public bool learnFrom(PaymentsData other, CurrencyContainer purse, PaymentsData? shared)
    {
        var known = paid.ToHashSet();
        var lastKnown = other.paid.FindLastIndex(known.Contains);
        var newNotes = other.paid.Index().Where(entry => !known.Contains(entry.Item) && settle(entry.Item)).ToList();
        paid = [.. newNotes.Where(entry => entry.Index < lastKnown).Select(static entry => entry.Item), .. paid,
            .. newNotes.Where(entry => entry.Index > lastKnown).Select(static entry => entry.Item)];
        forgetOldest();
        var newClaims = other.claims.FindAll(claim => !claims.Exists(open => open.note == claim.note));
        claims.AddRange(newClaims);
        return newNotes.Count + newClaims.Count > 0;

        bool settle(string debt)
        {
            if (!other.costs.TryGetValue(debt, out var cost))
                return true;
            if (shared?.paid.Contains(debt) != true && !purse.tryToTake(cost))
                return false;
            costs[debt] = cost;
            return true;
        }
    }

    private void forgetOldest()
    {
        var excess = Math.Max(0, paid.Count - RewardPayer.MOST_NOTES);
        foreach (var debt in paid.Take(excess))
            costs.Remove(debt);
        paid.RemoveRange(0, excess);
    }
}
