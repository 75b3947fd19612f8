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
}
