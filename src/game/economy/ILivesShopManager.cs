namespace Velmora.Game.Economy;

/// <summary>Sells a full set of lives. Listeners add their callbacks to what is there.</summary>
public interface ILivesShopManager
{
    Action onNotEnoughMoney { get; set; }

    /// <summary>Called with the price that was paid.</summary>
    Action<int> onItemBought { get; set; }

    void buyLives();
}
