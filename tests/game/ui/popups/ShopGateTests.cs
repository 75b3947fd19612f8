using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Level;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Game.Ui.Popups;

public sealed class ShopGateTests : IDisposable
{
    private readonly World _world = new();
    private readonly Store _store = new();
    private readonly PurchasePointMonitor _purchasePoint = new();
    private readonly FakeSocket _socket = new();
    private readonly BaseNonGamePopupManager _manager;
    private readonly List<string> _walletBar = [];

    public ShopGateTests()
    {
        GameSession.enableUnitTests();
        var services = GameSession.getServiceLocator();
        _socket.open();
        services.registerService<ISocketConnectionProvider>(_socket);
        services.registerService<IShopManager>(_store);
        services.registerService<IPurchasePointMonitor>(_purchasePoint);
        var root = new SceneObject("Popups", active: false);
        add<ShopPopup>(root);
        add<ErrorPopup>(root);
        add<MoreLivesPopup>(root);
        add<BuyBoosterPopup>(root);
        add<StartLevelPopup>(root);
        add<FailLevelPopup>(root);
        add<NoInternetConnectionPopup>(root);
        // Only shown and hidden here: what it offers needs a level.
        add<PreFailPopup>(new SceneObject("Off", root.transform, false));
        _manager = root.add<BaseNonGamePopupManager>();
        _manager.showFakeTopPanel += state => _walletBar.Add(state.showLives ? "lives" : "crystals");
        _manager.hideFakeTopPanel += () => _walletBar.Add("hidden");
        root.setActive(true);
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void whoeverWentToTheShopComesBack()
    {
        var lives = _manager.showPopup<MoreLivesPopup>()!;
        lives.showFakeWalletBar(lives);
        _purchasePoint.setState(PurchasePointType.NO_MORE_LIVES_POPUP_ROOM);
        lives.showShopPopup(lives);
        lives.hiddingComplete();
        Assert.True(_manager.isPopupActive<ShopPopup>());
        _manager.getPopup<ShopPopup>(false)!.onCloseClicked();
        Assert.True(lives.IsActiveOnScene);
        Assert.Equal(["crystals", "hidden"], _walletBar);
        Assert.Equal(PurchasePointType.GEMS_BAR, _purchasePoint.getState());

        lives.onCloseClicked();
        _manager.showPopup<ShopPopup>()!.onCloseClicked();
        Assert.False(lives.IsActiveOnScene);
        Assert.Equal(["crystals", "hidden", "hidden", "hidden"], _walletBar);
    }

    [Fact]
    public void withoutAConnectionThePlayerIsToldSo()
    {
        _socket.close();
        Assert.Null(_manager.showPopup<ShopPopup>());
        Assert.True(_manager.isPopupActive<NoInternetConnectionPopup>());
        Assert.False(_manager.isPopupActive<ShopPopup>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void aLevelWithoutMovesGetsItsOfferBack(bool isConnected)
    {
        var offer = _manager.showPopup<PreFailPopup>()!;
        if (!isConnected)
            _socket.close();
        offer.showShopPopup(offer);
        offer.sceneObject.setActive(false);
        BasePopup inBetween = isConnected ? _manager.getPopup<ShopPopup>(false)! : _manager.getPopup<NoInternetConnectionPopup>(false)!;
        Assert.True(inBetween.IsActiveOnScene);
        inBetween.onCloseClicked();
        Assert.True(offer.IsActiveOnScene);
    }

    [Fact]
    public void aFailedStoreTriesAgainBehindItsApology()
    {
        _store.currentInitializationStatus = ShopInitializationStatus.Failed;
        var shop = _manager.showPopup<ShopPopup>()!;
        Assert.Equal(1, _store.retries);
        Assert.True(shop.IsActiveOnScene);
        _manager.getPopup<ErrorPopup>(false)!.onCloseClicked();
        Assert.False(shop.IsActiveOnScene);
    }

    [Fact]
    public void aStoreThatFailsWhileItIsOpenIsReportedOnce()
    {
        _store.currentInitializationStatus = ShopInitializationStatus.Initializing;
        _manager.showPopup<ShopPopup>();
        _store.fail();
        Assert.True(_manager.isPopupActive<ErrorPopup>());
        _manager.getPopup<ErrorPopup>(false)!.onCloseClicked();
        _store.fail();
        Assert.False(_manager.isPopupActive<ErrorPopup>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void boostersAreBoughtBetweenStartAndFail(bool hasFailed)
    {
        var start = _manager.showPopup<StartLevelPopup>()!;
        start.onBuyBooster(PreGameBoosterTypes.BOMB);
        var sale = _manager.getPopup<BuyBoosterPopup>(false)!;
        Assert.Equal((true, false, PreGameBoosterTypes.BOMB), (sale.IsActiveOnScene, start.IsActiveOnScene, sale.type));
        if (hasFailed)
            _manager.showPopup<FailLevelPopup>();
        sale.onCloseClicked();
        Assert.Equal(!hasFailed, start.IsActiveOnScene);
    }

    private static void add<T>(SceneObject root) where T : BasePopup, new() =>
        new SceneObject(typeof(T).Name, root.transform, false).add<T>();

    private sealed class Store : IShopManager
    {
        public bool isProductIdAvailable(string productId) => false;

        public void initiatePurchase(string productId) => throw new NotSupportedException();

        public void assignStoreCallbacks(Action<ProductData> onComplete, Action<StoreProduct?, PurchaseFailureReason, string> onError) =>
            throw new NotSupportedException();

        public void unassignStoreCallbacks(Action<ProductData> onComplete, Action<StoreProduct?, PurchaseFailureReason, string> onError) =>
            throw new NotSupportedException();

        public Dictionary<string, ProductData> getProducts() => [];

        public bool isShopInitialized() => currentInitializationStatus == ShopInitializationStatus.Success;

        public bool tryGetProduct(string productId, out ProductData productData) => throw new NotSupportedException();

        public event Action<IShopManager>? onInitialized
        {
            add { }
            remove { }
        }

        public event Action<IShopManager, InitializationFailureReason, string>? onInitializationFailed;

        public ShopInitializationStatus currentInitializationStatus { get; set; } = ShopInitializationStatus.Success;

        public int retries { get; private set; }

        public void retryInitialization() => retries++;

        public void fail() => onInitializationFailed?.Invoke(this, InitializationFailureReason.AppNotKnown, "message");
    }
}
