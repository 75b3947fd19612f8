namespace Velmora.Game.Economy.Store;

/// <summary>The shape of a product's tile.</summary>
public enum ShopItemViewType
{
    Tall = 1,
    Square = 2,
    Offer = 3,
}
