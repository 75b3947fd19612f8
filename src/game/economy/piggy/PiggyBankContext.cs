/*
 * Keeps the values that the piggy bank's icon and popup are bound to, and runs the purchase from
 * the button press to the closed popup. The constructor subscribes to level, player data and
 * feature changes, and all of them lead to updateData, which works everything out anew from the
 * player's data and the config. Opening the popup refreshes those values, then fixes the text, the
 * price and the product. A claim passes that product to the purchaser, and both outcomes end in
 * updateUI.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Piggy;

/// <summary>The piggy bank's icon and popup.</summary>
public sealed class PiggyBankContext : DataContext
{
    public const string NAME = "piggyBank";

    private readonly IConfigProvider _configs;
    private readonly IPlayerPersistenceManager _progress;
    private readonly ILevelProgression _levels;
    private readonly IPiggyBankPurchaser _purchaser;
    private readonly IFeatureStatusProvider _features;
    /// <summary>
    /// The product whose price the popup showed last; null until the popup has been opened once.
    /// </summary>
    private string? _shownProductId;

    public PiggyBankContext(
        IConfigProvider configs, IPlayerPersistenceManager progress, ILevelProgression levels, IPiggyBankPurchaser purchaser,
        IFeatureStatusProvider features)
    {
        (_configs, _progress, _levels, _purchaser, _features) = (configs, progress, levels, purchaser, features);
        levels.currentLevelChanged += updateData;
        progress.onSetPlayerData += _ => updateData();
        features.addListener(GameFeatures.PIGGY_BANK, _ => updateData());
        setValue<Action>(showPopup, nameof(showPopup));
        setValue<Action>(claim, nameof(claim));
        updateData();
    }

    /// <summary>The crystals in it, also beyond the limit.</summary>
    public int currency { get => getValue<int>(); private set => setValue(value); }

    public bool unlocked { get => getValue<bool>(); private set => setValue(value); }

    public bool claimAvailable { get => getValue<bool>(); private set => setValue(value); }

    private static GameSession session => GameSession.Instance!;

    private PiggyBankConfig config => _configs.getConfig<PiggyBankConfig>();

    /// <summary>
    /// Order matters: currency is set first, since all that follows but unlocked reads it back.
    /// </summary>
    public void updateData()
    {
        var isOpen = _features.isFeatureUnlocked(GameFeatures.PIGGY_BANK);
        currency = _progress.player.piggyBankData.currency;
        // The level must be past the configured one: with piggyBank at 20, level 20 still gives
        // false and level 21 true.
        unlocked = isOpen && _levels.getLevelNumber() > _configs.getConfig<FeatureUnlockConfig>().piggyBank;
        claimAvailable = isOpen && currency >= config.limit;
        // Beyond the limit it has no bounds, and only what is in it counts.
        setValue(currency < config.limit ? $"{currency} / {config.limit}" : $"{currency}", "content");
        // A share from 0 to 1: 300 of 1000 gives 0.3, and 1200 of 1000 stays at 1. The inner Max
        // keeps a limit of 0 from dividing by zero.
        setValue(Math.Min(1, currency / (float)Math.Max(1, config.limit)), "fill");
        // 0 is empty, 1 partly filled, 2 at the limit or above.
        setValue(currency >= config.limit ? 2 : Math.Sign(currency), "look");
    }

    private void showPopup()
    {
        // Must come first, because chooseText goes by claimAvailable.
        updateData();
        var services = session.serviceLocator;
        var text = services.getService<ILocalizationManager>().getString(chooseText());
        setValue(text.Replace("{perLevel}", $"{config.bonusPerLevel}").Replace("{limit}", $"{config.limit}"), "description");
        _shownProductId = config.productId;
        var isSold = services.getService<IShopManager>().tryGetProduct(_shownProductId, out var product) && product.availableForPurchase;
        setValue(isSold ? product!.priceString : services.getService<ILocalizationManager>().translate("Unavailable"), "price");
        session.getPopupManager().showPopup<PiggyBankPopup>();
    }

    private string chooseText() => (claimAvailable, LastLevel.isWon) switch
    {
        (true, false) => "piggyBankFullText",
        (true, true) => "piggyBankLast",
        (false, false) => "piggyBankText",
        (false, true) => "piggyBankWaits",
    };

    private void claim()
    {
        // The button's action can be called while the bank isn't full, so the condition is checked
        // here too.
        if (!claimAvailable)
            return;
        // Its price is the one on the button, whatever has come since.
        var productId = _shownProductId ?? config.productId;
        session.showLoadingScreen();
        _purchaser.buy(productId, updateUI, () =>
        {
            updateUI();
            Log.warning("Can't purchase a piggyBank product with id " + productId);
        });
    }

    private void updateUI()
    {
        // The popup may be gone by the time the store answers, so it is hidden only while active.
        if (session.getPopupManager().isPopupActive<PiggyBankPopup>())
            session.getPopupManager().hidePopup<PiggyBankPopup>();
        session.hideLoadingScreen();
        updateData();
    }
}
