namespace Velmora.Game.Economy.Shop;

/// <summary>Gives the shop's screen its goods.</summary>
public interface IShopContextInitializer
{
    void fillContext();
}
