using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy.Payments;

/// <summary>The part of the player's progress that makes sure that each reward is paid once.</summary>
[KeepsUnknown]
public sealed class PaymentsData
{
    /// <summary>More than are made without a word to the server.</summary>
    private const int MOST_RECEIPTS = 50;

    /// <summary>The notes of what has been paid, the newest last.</summary>
    public List<string> paid = [];

    /// <summary>The claims and reports that the server has not answered yet.</summary>
    public List<PendingClaim> claims = [];

    /// <summary>What has been earned and not yet handed over.</summary>
    public List<Prize> promised = [];

    /// <summary>What the player has paid for those notes that are not of a reward.</summary>
    public Dictionary<string, CurrencyContainer> costs = [];

    /// <summary>What the last payments have changed.</summary>
    public List<Receipt> receipts = [];

    /// <summary>
    /// For what two devices have both been paid, or have both paid, since they had the same progress. Equal promises are there as often as
    /// both have kept the same one.
    /// </summary>
    public static List<string> listPaidTwice(PaymentsData common, PaymentsData own, PaymentsData other)
    {
        var notes = own.paid.Except(common.paid).Intersect(other.paid)
            .Where(note => !own.hasOnlyHeardOf(note) && !other.hasOnlyHeardOf(note));
        var promises = common.promised.CountBy(static prize => prize).SelectMany(promise => Enumerable.Repeat(
            describe(promise.Key), Math.Max(0, promise.Value - own.count(promise.Key) - other.count(promise.Key)))).ToList();
        var gifts = own.listGifts().Intersect(other.listGifts()).Except(common.listGifts()).Except(promises);
        return [.. notes, .. promises, .. gifts];
    }

    /// <summary>What payments that two devices have both made have changed on each, by its place in the progress.</summary>
    public static Dictionary<string, int> sumChanges(List<string> reasons, PaymentsData own, PaymentsData other) => reasons
        .SelectMany(reason => own.receipts.Concat(other.receipts)
            .LastOrDefault(receipt => receipt.reason == reason && receipt.changes.Count > 0)?.changes ?? [])
        .GroupBy(static change => change.Key, static change => change.Value).ToDictionary(static place => place.Key, Enumerable.Sum);

    /// <summary>What the payments have changed at a place, without those whose reason is known. Each of these stands for one payment.</summary>
    public int countChanges(string place, IEnumerable<string> known)
    {
        var left = known.CountBy(static reason => reason).ToDictionary();
        return receipts.Where(receipt => left.GetValueOrDefault(receipt.reason) == 0 || left[receipt.reason]-- == 0)
            .Sum(receipt => receipt.changes.GetValueOrDefault(place));
    }

    public IEnumerable<string> listReasons() => receipts.Select(static receipt => receipt.reason);

    /// <summary>The reason on the receipt of a promise that was kept.</summary>
    public static string describe(Prize promise) => JsonMapper.write(promise);

    /// <summary>Adds a promise. Its name is a new one here, and the same wherever the same has earned it.</summary>
    /// <returns>The promise with its name.</returns>
    public Prize promise(Prize prize)
    {
        if ((prize.debt ?? Receipt.reasonNow) is { } cause)
        {
            var known = listPromises().ToHashSet();
            prize = Enumerable.Range(1, int.MaxValue).Select(number => prize with { debt = $"{cause}/{number}" })
                .First(promise => !known.Contains(describe(promise)));
        }
        promised.Add(prize);
        return prize;
    }

    /// <summary>
    /// Strikes out what either of two devices has handed over since they had the same progress, although that knew nothing of the promise: both
    /// may have won the same level. Of a promise that one of them has given up with its home no receipt stays: the same may be earned again.
    /// </summary>
    public void strikeOutKept(PaymentsData common, PaymentsData own, PaymentsData other)
    {
        var kept = own.listGifts().Union(other.listGifts()).Except(common.listGifts()).ToHashSet();
        promised.RemoveAll(promise => kept.Contains(describe(promise)));
        var givenUp = common.promised.Where(static promise => promise.debt != null).Select(describe)
            .Except(own.listPromises().Intersect(other.listPromises())).ToHashSet();
        receipts.RemoveAll(receipt => givenUp.Contains(receipt.reason));
    }

    /// <summary>Notes what a payment has changed, given all amounts before and after it.</summary>
    public void keepReceipt(string reason, Dictionary<string, int> before, Dictionary<string, int> after)
    {
        var changes = after.Select(amount => (amount.Key, change: amount.Value - before.GetValueOrDefault(amount.Key)))
            .Where(static amount => amount.change != 0).ToDictionary();
        if (changes.Count > 0)
            keep(new Receipt { reason = reason, changes = changes });
    }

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
        return takeClaimsOf(other) | newNotes.Count > 0;

        bool settle(string debt)
        {
            if (!other.costs.TryGetValue(debt, out var cost))
            {
                // It has changed nothing here: where another device is paid the same, that is the first time.
                keep(new Receipt { reason = debt });
                return true;
            }
            if (shared?.paid.Contains(debt) != true && !purse.tryToTake(cost))
                return false;
            costs[debt] = cost;
            return true;
        }
    }

    /// <summary>Goes on waiting for the answers for which another progress waits.</summary>
    /// <returns>Whether there was anything new.</returns>
    public bool takeClaimsOf(PaymentsData other, bool alsoWithPrice = true)
    {
        var newClaims = other.claims.FindAll(claim => (alsoWithPrice || !claim.hasPrice) && !hasOpen(claim.note));
        claims.AddRange(newClaims);
        return newClaims.Count > 0;
    }

    /// <summary>Whether an answer to that claim is missing.</summary>
    public bool hasOpen(string note) => claims.Exists(claim => claim.note == note);

    /// <summary>
    /// Asks again for the answer to a claim of which only the note is left. It was made from a purse that this one has taken the place of, and
    /// says what that has paid.
    /// </summary>
    public void claimAgain(string note, string deviceId, string serverId)
    {
        if (paid.Contains(note) || hasOpen(note) || note.Split('/') is not [var command, var commandKey])
            return;
        claims.Add(new PendingClaim
        {
            note = note, command = command, request = JsonMapper.write(new { deviceId, commandKey }), serverId = serverId, hasPrice = true,
        });
    }

    private void keep(Receipt receipt)
    {
        receipts.Add(receipt);
        receipts.RemoveRange(0, Math.Max(0, receipts.Count - MOST_RECEIPTS));
    }

    /// <summary>Whether it was paid only to a copy that was given up for this one.</summary>
    private bool hasOnlyHeardOf(string note) =>
        receipts.FindAll(receipt => receipt.reason == note) is { Count: > 0 } known
        && known.TrueForAll(static receipt => receipt.changes.Count == 0);

    /// <summary>Those that are open or were kept, among the reasons of other payments.</summary>
    private IEnumerable<string> listPromises() => promised.Select(describe).Concat(listReasons());

    private IEnumerable<string> listGifts() =>
        receipts.Where(static receipt => receipt.isForGift).Select(static receipt => receipt.reason);

    private int count(Prize promise) => promised.Count(other => other == promise);

    private void forgetOldest()
    {
        var excess = Math.Max(0, paid.Count - RewardPayer.MOST_NOTES);
        foreach (var debt in paid.Take(excess))
            costs.Remove(debt);
        paid.RemoveRange(0, excess);
    }
}
