using Velmora.Game.Account.Progress;

namespace Velmora.Game.Economy;

/// <summary>Reads and writes the balances in the player's progress, whichever progress is the current one.</summary>
public sealed class CurrencyManager : ICurrencyManager
{
    private readonly IPlayerPersistenceManager _playerPersistenceManager;

    public event Action<CurrencyTypes, int> onChangedCurrency = (_, _) => { };

    public CurrencyManager(IPlayerPersistenceManager playerPersistenceManager)
    {
        _playerPersistenceManager = playerPersistenceManager;
        _playerPersistenceManager.onSetPlayerData += _ => announceAll();
    }

    private CurrencyContainer wallet => _playerPersistenceManager.player.currencies;

    public int getCurrency(CurrencyTypes currencyType) => currencyType switch
    {
        CurrencyTypes.COINS => wallet.coins,
        CurrencyTypes.CRYSTALS => wallet.crystals,
        CurrencyTypes.TICKETS => wallet.tickets,
        CurrencyTypes.BONUS_CREDITS => wallet.bonusCredits,
        CurrencyTypes.ANIMATION_CREDITS => wallet.animationCredits,
        _ => 0,
    };

    public void add(CurrencyTypes currencyType, int amount) => set(currencyType, getCurrency(currencyType) + amount);

    public void remove(CurrencyTypes currencyType, int amount) => set(currencyType, Math.Max(0, getCurrency(currencyType) - amount));

    private void set(CurrencyTypes currencyType, int balance)
    {
        switch (currencyType)
        {
            case CurrencyTypes.COINS: wallet.coins = balance; break;
            case CurrencyTypes.CRYSTALS: wallet.crystals = balance; break;
            case CurrencyTypes.TICKETS: wallet.tickets = balance; break;
            case CurrencyTypes.BONUS_CREDITS: wallet.bonusCredits = balance; break;
            case CurrencyTypes.ANIMATION_CREDITS: wallet.animationCredits = balance; break;
        }
        onChangedCurrency(currencyType, getCurrency(currencyType));
    }

    private void announceAll()
    {
        foreach (var currency in Enum.GetValues<CurrencyTypes>())
            onChangedCurrency(currency, getCurrency(currency));
    }
}
