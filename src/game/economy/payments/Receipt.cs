using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy.Payments;

/// <summary>What a payment has changed. Where two devices have made the same one, it counts once.</summary>
[KeepsUnknown]
public sealed class Receipt
{
    /// <summary>The note, or the promise that was kept.</summary>
    public string reason = "";

    /// <summary>By the place of each amount in the progress. Empty where the payment is only known from another device.</summary>
    public Dictionary<string, int> changes = [];
}
