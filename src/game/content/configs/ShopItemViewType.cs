namespace Velmora.Game.Content.Configs;

/// <summary>The shape of a product's tile.</summary>
public enum ShopItemViewType
{
    Tall = 1,
    Square = 2,
    Offer = 3,
}
