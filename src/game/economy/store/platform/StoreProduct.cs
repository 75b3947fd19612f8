namespace Velmora.Game.Economy.Store.Platform;

/// <summary>What a store says about a product and, where there is one, about its purchase.</summary>
public sealed record StoreProduct(ProductDefinition definition)
{
    public bool availableToPurchase { get; init; }

    public decimal localizedPrice { get; init; }

    public string localizedPriceString { get; init; } = "";

    public string localizedTitle { get; init; } = "";

    public string localizedDescription { get; init; } = "";

    public string isoCurrencyCode { get; init; } = "";

    public string? transactionId { get; init; }

    public string? receipt { get; init; }

    /// <summary>The purchase waits for somebody's approval, and is reported again when it has it.</summary>
    public bool isDeferred { get; init; }

    public bool hasReceipt => !string.IsNullOrEmpty(receipt);
}
