namespace Velmora.Game.Economy.Piggy;

/// <summary>Buys the pack that opens the piggy bank, and pays out what is in it.</summary>
public interface IPiggyBankPurchaser
{
    void buy(string productId, Action? onSuccess, Action? onError);
}
