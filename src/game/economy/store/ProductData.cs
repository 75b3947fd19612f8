using Velmora.Game.Economy.Store.Platform;

namespace Velmora.Game.Economy.Store;

/// <summary>One thing that is sold for money. Everyone who asks for it gets the same record.</summary>
public sealed class ProductData
{
    /// <summary>What the store said of the last completed purchase.</summary>
    public StoreProduct? product;

    public bool availableForPurchase;

    /// <summary>The price as the store writes it.</summary>
    public string? priceString;
    public float price;

    /// <summary>The reward that it grants, 0 for none.</summary>
    public int rewardId;

    /// <summary>Its id in the store.</summary>
    public string? productId;

    // Of the last completed purchase.
    public int transactionTimestamp;
    public string? transactionId;
    public decimal amount;
    public string? isoCurrencyCode;
    public string? receipt;

    public int order;
    public bool visible = true;
    public string? description;
    public GameProductType productType;
    public int discount;

    public ProductData()
    {
    }

    public ProductData(string productId, int rewardId, int order, bool visible, GameProductType productType)
    {
        this.productId = productId;
        this.rewardId = rewardId;
        this.order = order;
        this.visible = visible;
        this.productType = productType;
    }
}
