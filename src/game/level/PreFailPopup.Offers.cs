using Velmora.Game.App.Session;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Level.Moves;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Level;

/// <summary>The offers for money below the pack of moves. They bring moves of their own.</summary>
public sealed partial class PreFailPopup
{
    private readonly OutOfMovesOffersMoveController _offersMover = new();

    [Field] private OutOfMovesOffersSwipeController? _swipeController;

    private OutOfMovesOffersContext? _outOfMovesOffersContext;
    private IOMMOffersController? _offersController;

    /// <summary>An offer has brought moves, and the popup leaves without either answer.</summary>
    public event Action ommOfferPurchased = () => { };

    /// <param name="direction">The way the finger went: -1 brings the next offer.</param>
    public void moveOffers(int direction)
    {
        if (_outOfMovesOffersContext?.containerTransform?.Invoke() is not { } container)
            return;
        _offersMover.Move(container, direction, _outOfMovesOffersContext.offers.Count, null);
        _outOfMovesOffersContext.updateCurrentCircleItem();
    }

    /// <summary>Made anew each time: the server names the offers after the scene has come, and others after each purchase.</summary>
    private void showOffers()
    {
        _offersController = GameSession.findService<IOMMOffersController>();
        if (_offersController == null)
            return;
        _outOfMovesOffersContext = new OutOfMovesOffersContext(
            _offersController.offerData, GameSession.getServiceLocator(), () => _offersMover.CurerntIndex, GameSession.Instance!.tryToBuyShopPurchase);
        GameSession.getModel().registerContext(OutOfMovesOffersContext.NAME, _outOfMovesOffersContext);
        _offersController.onOffersDisabled += onOffersDisabled;
        _swipeController?.OnSwiped += moveOffers;
        GameSession.service<IShopManager>().assignStoreCallbacks(onOfferPurchaseComplete, ignoreError);
    }

    private void leaveOffers()
    {
        if (_offersController == null)
            return;
        _offersController.onOffersDisabled -= onOffersDisabled;
        _offersController = null;
        GameSession.getModel()?.unregisterContext(OutOfMovesOffersContext.NAME);
        _swipeController?.OnSwiped -= moveOffers;
        GameSession.findService<IShopManager>()?.unassignStoreCallbacks(onOfferPurchaseComplete, ignoreError);
    }

    private static void ignoreError(StoreProduct? product, PurchaseFailureReason reason, string text)
    {
    }

    private void onOffersDisabled(OfferType type) => _outOfMovesOffersContext!.IsActive &= type != OfferType.OutOfMovesOffer;

    /// <summary>
    /// It goes by the store and not by the server's note of the purchase: moves that
    /// were paid for must be played whatever the line does.
    /// </summary>
    private void onOfferPurchaseComplete(ProductData product) =>
        GameSession.service<IUniversalRewardPopupController>().setPopupClosedCallback(() =>
        {
            if (isDestroyed || !IsActiveOnScene)
                return;
            GameSession.service<IPurchasePointMonitor>().resetState();
            if (GameSession.service<ILevelController>().levelHistory.countOfMoves <= 0)
                return;
            hideFakeWalletBar(this);
            hideWithoutAnswer();
            ommOfferPurchased();
        });
}
