namespace Velmora.Game.Economy.Payments;

/// <summary>The part of the player's progress that makes sure that each reward is paid once.</summary>
public sealed class PaymentsData
{
    /// <summary>The notes of what has been paid, the newest last.</summary>
    public List<string> paid = [];

    /// <summary>The claims that the server has not answered yet.</summary>
    public List<PendingClaim> claims = [];

    /// <summary>What has been earned and not yet handed over.</summary>
    public List<Prize> promised = [];

    /// <summary>
    /// Takes over what another copy of the same player's progress knows: what was paid there is not paid again, and what was
    /// claimed there still gets its answer. Promises stay with the levels that have earned them.
    /// </summary>
    /// <returns>Whether there was anything new.</returns>
    public bool learnFrom(PaymentsData other)
    {
        var newNotes = other.paid.Except(paid).ToList();
        // The oldest go first, once there are too many.
        newNotes.RemoveRange(0, Math.Clamp(newNotes.Count + paid.Count - RewardPayer.MOST_NOTES, 0, newNotes.Count));
        paid.InsertRange(0, newNotes);
        var newClaims = other.claims.FindAll(claim => !claims.Exists(known => known.note == claim.note));
        claims.AddRange(newClaims);
        return newNotes.Count + newClaims.Count > 0;
    }
}
