/*
 * Backs the generator's icon, its offer and its reward popup with bound values. Once the fields
 * are injected it builds an item context for each configured pack, and builds them anew when the
 * shop initializes or the configs update. A press on the icon claims a ready reward or signals
 * that there is none yet. setCurrentPeriod decides whether the reward on show is the last one;
 * GeneratorRewardPopup reads that when it is closed, and then turns on the question about more
 * credits instead of closing.
 */
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Generator.Screens;

/// <summary>The generator's icon, its packs, and what its reward popup says.</summary>
public sealed class LimitedTimeGeneratorContext : DataContext
{
    public const string NAME = "limitedTimeGenerator";

    private const string COLLECT_LATER = "collectGeneratorRewardLater";

    private readonly IModel _model;
    private readonly Func<IPopupManager> _getPopupManager;
    /// <summary>
    /// Kept in the order of the configuration, so the item at index 0 belongs to the pack that
    /// setActiveIcon knows as 1.
    /// </summary>
    private readonly List<GeneratorPopupItemContext> _items = [];

    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;
    [InjectFromServiceLocator] private readonly IConfigMonitor _configMonitor = null!;
    [InjectFromServiceLocator] private readonly IRewardManager _rewardManager = null!;
    [InjectFromServiceLocator] private readonly ILimitedTimeGeneratorManager _generatorManager = null!;
    [InjectFromServiceLocator] private readonly IShopManager _shopManager = null!;
    [InjectFromServiceLocator] private readonly ILocalizationManager _localizationManager = null!;

    public LimitedTimeGeneratorContext(IModel model, Func<IPopupManager> getPopupManager)
    {
        (_model, _getPopupManager) = (model, getPopupManager);
        isVisible = isTimerVisible = isCollectVisible = getMoreCreditsActive = false;
        this["getRewardCommand"] = (Action)onGetReward;
        this["notNowPressed"] = (Action)leaveLastDay;
        // The reward popup is left before the offer is shown, so the offer doesn't open while the
        // last-day state still holds.
        this["shorMoreCredits"] = () =>
        {
            leaveLastDay();
            getPopupManager().showPopup<GeneratorPopup>();
        };
    }

    public bool isVisible { get => getValue<bool>(); set => setValue(value); }

    public string? timer { get => getValue<string>(); set => setValue(value); }

    public bool isTimerVisible { get => getValue<bool>(); set => setValue(value); }

    public bool isCollectVisible { get => getValue<bool>(); set => setValue(value); }

    public int rewardsLeft { get => getValue<int>(); set => setValue(value); }

    public string? currentPeriod { get => getValue<string>(); private set => setValue(value); }

    /// <summary>Whether the reward popup asks if the player wants another generator.</summary>
    public bool getMoreCreditsActive { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Whether the reward on show is the pack's last.</summary>
    public bool isLastDay { get; private set; }

    public void registerGeneratorContexts(IShopManager shopManager)
    {
        // A configuration without packs ends the method before the list is cleared, so items
        // registered earlier stay.
        if (_configProvider.getConfig<GeneratorConfig>().generators is not { } packs)
            return;
        _items.Clear();
        foreach (var (index, pack) in packs.Index())
        {
            // A product that the shop doesn't know and a product without a price string both end
            // as null here, and are shown as "unavailable".
            var price = shopManager.tryGetProduct(pack.productId, out var product) ? product.priceString : null;
            // Each item's action keeps its own zero-based index: the first pack is bought with 0,
            // although its context is named generatorPopupItemContext1.
            _items.Add(new GeneratorPopupItemContext(pack, price ?? "unavailable", _rewardManager,
                () => _generatorManager.buyGenerator(index)));
            _model.registerContext($"generatorPopupItemContext{index + 1}", _items[index]);
        }
    }

    public void onGetReward()
    {
        if (_generatorManager.isRewardAvailable())
        {
            _generatorManager.claimReward(null);
            return;
        }
        // Nothing is ready, so the flag goes up and straight down again. Left at true, it would
        // not change at the next press, and whatever watches for the change would have nothing to
        // see.
        _model.getRootContext()[COLLECT_LATER] = true;
        _model.getRootContext()[COLLECT_LATER] = false;
    }

    /// <summary>Marks the pack at that place, from 1, and no other.</summary>
    public void setActiveIcon(int id)
    {
        // An id of 2 marks the item at index 1 and clears the rest; an id of 0 matches no index,
        // which leaves no pack marked.
        for (var i = 0; i < _items.Count; i++)
            _items[i].isActive = i == id - 1;
    }

    /// <summary>Says which of the pack's rewards this is; nothing where the pack is not known.</summary>
    public void setCurrentPeriod(int period, int maxPeriod)
    {
        (isLastDay, getMoreCreditsActive) = (maxPeriod > 0 && period == maxPeriod, false);
        // Period 5 of 5 adds the last-day text after the number, while for period 3 of 5 that part
        // is empty. A maxPeriod of 0 makes the whole text empty and is never a last day, even when
        // period is 0 too.
        var lastDay = isLastDay ? _localizationManager.getString("aimationCreditsRewardCurrentPeriodLastDay") : "";
        currentPeriod = maxPeriod > 0 ? $"{_localizationManager.getString("aimationCreditsRewardCurrentPeriod")} {period} {lastDay}" : "";
    }

    /// <summary>The packs are there also without a store, which then is said in place of their prices.</summary>
    [OnFieldsInjected]
    private void onInitialized()
    {
        registerGeneratorContexts(_shopManager);
        // Prices and packs can arrive after the first registration, so both events run it again.
        // The config event hands over no shop, which is why the injected one is passed there.
        _shopManager.onInitialized += registerGeneratorContexts;
        _configMonitor.onConfigsUpdated += () => registerGeneratorContexts(_shopManager);
    }

    private void leaveLastDay()
    {
        // Cleared before hiding, because GeneratorRewardPopup.onCloseClicked keeps the popup open
        // for as long as this is true.
        isLastDay = false;
        _getPopupManager().hideIfOpen<GeneratorRewardPopup>();
    }
}
