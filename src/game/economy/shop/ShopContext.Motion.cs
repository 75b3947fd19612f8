/*
 * Moves the cards in and out as timed routines, one at a time through play, and takes the popup
 * away afterwards. shopAppeared starts the showing, seeMore hides the short shelf before showing
 * the long one, and close hides the cards while a separate delay closes the popup. _isOpen holds
 * from shopAppeared until close or onShopGone, and buildLists reads it to know whether fresh cards
 * must be shown at once.
 */
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Wallet;

namespace Velmora.Game.Economy.Shop;

/// <summary>How the cards come and go. Each movement ends the one before it.</summary>
public sealed partial class ShopContext
{
    private const float kDelayBetweenItemsAppearance = 0.03f;
    private const float kDelayBetweenItemsHide = 0.015f;
    private const float kShowItemAnimationLength = 0.5f;
    private const float kDelayToHideShopPopup = 0.4f;

    private Routine? _motion;
    private bool _isOpen;

    public bool closeBtnInteractable { get => this[nameof(closeBtnInteractable)] is true; private set => setValue(value); }

    public bool seeMoreBtnActive { get => this[nameof(seeMoreBtnActive)] is true; private set => setValue(value); }

    private OffersContext? offers => _model.getContext<OffersContext>(OffersContext.NAME);

    /// <summary>
    /// A copy made at each call, so a running loop keeps to the cards it began with even when the
    /// lists are replaced.
    /// </summary>
    private ShopItemContext[] cards => [.. (isForCoins ? coinItems : isShort ? items : moreItems).List.Cast<ShopItemContext>()];

    /// <summary>Closes the shop at once, if it is open.</summary>
    public ShopPopup? closeShop()
    {
        var popups = _getPopupManager();
        var popup = popups.getPopup<ShopPopup>(false);
        if (popup is { IsActiveOnScene: true, isHidingNow: false })
            popups.hidePopup<ShopPopup>();
        return popup;
    }

    /// <summary>Opens the shelf of all that brings coins.</summary>
    /// <returns>False when none are sold.</returns>
    public bool turnToCoins()
    {
        // Comes first because it may refill coinItems, which the next line counts.
        sellCoinsWhileUseful();
        return isForCoins = hasCoins && coinItems.List.Count > 0;
    }

    /// <summary>The popup has gone, in whichever way.</summary>
    public void onShopGone()
    {
        _motion?.stop();
        _isOpen = seeMoreBtnActive = false;
        (isShort, isForCoins) = (true, false);
    }

    private void shopAppeared()
    {
        // Done while _isOpen is still false, so that a rebuild here starts no showing of its own.
        sellCoinsWhileUseful();
        _isOpen = closeBtnInteractable = seeMoreBtnActive = true;
        play(showCards());
    }

    private void seeMore()
    {
        if (!_isOpen || !seeMoreBtnActive)
            return;
        seeMoreBtnActive = false;
        play(swapShelves());
    }

    private void close()
    {
        if (!_isOpen)
            return;
        // Cleared before the hiding, so that a second click does nothing and a rebuild can't
        // replace the hiding with a showing.
        _isOpen = closeBtnInteractable = false;
        _model.getContext<WalletContext>(WalletContext.NAME)?.hideMeter(isForCoins ? CurrencyTypes.COINS : CurrencyTypes.CRYSTALS);
        play(hideCards());
        // Counts from the click, not from the end of hideCards: ten cards take about 10 * 0.015 +
        // 0.5 = 0.65 s, but the popup is told to hide after 0.4 s.
        World.current.delays.add(kDelayToHideShopPopup, false, () => closeShop());
    }

    private void play(IEnumerator<Wait> motion)
    {
        _motion?.stop();
        _motion = _runner.run(motion);
    }

    private IEnumerator<Wait> swapShelves()
    {
        yield return Wait.forSteps(hideCards());
        // Changed between the two steps, because cards chooses the shelf by it.
        isShort = false;
        yield return Wait.forSteps(showCards());
    }

    private IEnumerator<Wait> showCards()
    {
        seeMoreBtnActive = isShort;
        offers?.showHeader();
        foreach (var card in cards)
        {
            yield return Wait.seconds(kDelayBetweenItemsAppearance);
            card.show();
            yield return Wait.frame;
        }
    }

    private IEnumerator<Wait> hideCards()
    {
        offers?.hideHeader();
        foreach (var card in Enumerable.Reverse(cards))
        {
            yield return Wait.seconds(kDelayBetweenItemsHide);
            card.hide();
        }
        yield return Wait.seconds(kShowItemAnimationLength);
    }
}
