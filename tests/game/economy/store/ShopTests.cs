using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Device;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Offers.Commands;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Piggy;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Desktop;
using Velmora.Tests.Desktop.Account;
using Velmora.Tests.Desktop.Events;
using Velmora.Tests.Game.Economy.Rewards;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Tests.Game.Economy.Store;

public sealed class ShopTests : IDisposable
{
    private static readonly string[] _packs =
    [
        "Toolbox", "MovingVan", "Crystals1", "Crystals2", "Crystals3", "Crystals4", "Crystals5", "Coins1", "Coins2", "Coins3", "Coins4", "Coins5", "Coins6",
    ];

    private readonly string _folder = Directory.CreateTempSubdirectory("shop").FullName;

    private static int firstLevelWithOffers => service<IConfigProvider>().getConfig<FeatureUnlockConfig>().doubleOffers + 1;

    private static PracticeStore store => (PracticeStore)service<IStore>();

    private static int crystals => player.currencies.crystals;

    private static ShopContext shop => GameSession.getModel().getContext<ShopContext>(ShopContext.NAME)!;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void aPackIsBoughtOnlyAfterAYesAndEveryOtherEndLeavesTheShopUsable() => RoomGame.play(null, async game =>
    {
        var before = crystals;
        await game.tap("CrystalsMeter/Body/Add");
        await game.seconds(1.5f);
        Assert.Equal("Toolbox MovingVan Crystals1 Crystals2 Crystals3 Crystals4 Coins3 seeMore", namesOn(shop.items));
        Assert.All(shop.moreItems.List.Cast<ShopProductItemContext>(),
            static card => Assert.True(service<IShopManager>().isProductIdAvailable(card.productId)));

        await game.tap(buyButtonOf("Crystals1"));
        await game.tap(game.placeOf(game.find("Confirm")));
        await game.seconds(1);
        await game.press(Key.Escape);
        Assert.Equal("The purchase was cancelled.", await readError(game));

        game.expectError("PaymentDeclined");
        store.answer = PracticeAnswer.Decline;
        await game.tap(buyButtonOf("Crystals1"));
        await readError(game);
        Assert.Equal(before, crystals);

        store.answer = PracticeAnswer.Ask;
        await game.tap("SeeMore");
        await game.seconds(2);
        await game.tap(buyButtonOf("Crystals1"));
        await game.tap("Confirm");
        await RewardPopupTests.collect(game);
        await game.seconds(1.5f);
        Assert.Equal((before + 500, 0, true), (crystals, store.unconfirmedCount, shop.isShort));
        Assert.False(GameSession.Instance!.getPopupManager().isAnyPopupActive());

        await game.tap("CrystalsMeter/Body/Add");
        await game.seconds(1.5f);
        store.answer = PracticeAnswer.Defer;
        await game.tap(buyButtonOf("Crystals2"));
        Assert.Contains("waiting for approval", await readError(game));
        game.expectError("purchase is in progress");
        await game.tap(buyButtonOf("Crystals1"));
        Assert.Equal("Purchase is unavailable", await readError(game));
        Assert.Equal(before + 500, crystals);
        store.approveDeferred();
        await RewardPopupTests.collect(game);
        Assert.Equal(before + 1600, crystals);
    });

    [Fact]
    public void whoeverComesForCoinsFindsThemAtOnceAndTheNextVisitBeginsAsEver() => RoomGame.play(null, async game =>
    {
        await game.tap("CoinsMeter/Body/Add");
        await game.seconds(1.5f);
        Assert.Equal("Coins1 Coins2 Coins3 Coins4 Coins5 Coins6 Toolbox MovingVan", namesOn(shop.coinItems));
        Assert.Equal("Shown", game.find("CoinsMeter").get<Animator>()!.stateName("Place"));
        Assert.NotEqual("Shown", game.find("CrystalsMeter").get<Animator>()!.stateName("Place"));
        await game.tap(buyButtonOf("Coins1"));
        await game.tap("PracticeSheet(Clone)/Sheet/Body/Confirm");
        await RewardPopupTests.collect(game);
        await game.seconds(1.5f);
        Assert.Equal(Vector2.Zero, game.find("CoinsPlace").transform.anchoredPosition);
        await game.tap("CrystalsMeter/Body/Add");
        await game.seconds(1.5f);
        Assert.True(shop.isShort);
        // The short shelf is seen whole in any shape.
        foreach (var width in new[] { 1440, 1920, 2376 })
        {
            Screen.resize(width, 1080);
            await game.seconds(0.2f);
            await Installations.picture(game, $"shop-{width}");
            Assert.NotNull(game.reachable("SeeMore"));
        }

        // The long one begins at its left end each time.
        Screen.resize(1440, 1080);
        await game.seconds(0.2f);
        for (var visit = 0; visit < 2; visit++)
        {
            await game.tap("SeeMore");
            await game.seconds(2);
            Assert.Null(game.reachable("Left"));
            // A pack that holds one thing shows nothing but that.
            Assert.Equal((6, false), (restOf("Toolbox").transform.childCount, restOf("Crystals5").isActive));
            await game.tap(game.reachable("Right")!);
            await game.seconds(0.6f);
            Assert.NotNull(game.reachable("Left"));
            await game.press(Key.Escape);
            await game.gone(nameof(ShopPopup));
            await game.seconds(1);
            await game.tap("CrystalsMeter/Body/Add");
            await game.seconds(1.5f);
        }

        static SceneObject restOf(string productId) => buyButtonOf(productId).transform.parent!.sceneObject.child("Pack/Rest")!;
    });

    [Fact]
    public void noCoinsAreSoldOnceTheWholeHomeIsFurnished() => RoomGame.play(null, async game =>
    {
        var rooms = service<IRoomsMetadataProvider>().getRoomIds().ToList();
        foreach (var room in rooms.Skip(1))
            player.rooms.getRoomSaveByRoomId(room).isFullyOpen = true;
        await openAndClose();
        Assert.Contains("Coins3", namesOn(shop.items));

        player.rooms.getRoomSaveByRoomId(rooms[0]).isFullyOpen = true;
        await openAndClose();
        Assert.Equal("Toolbox MovingVan Crystals1 Crystals2 Crystals3 Crystals4 seeMore", namesOn(shop.items));
        Assert.DoesNotContain("Coins", namesOn(shop.moreItems));

        async Task openAndClose()
        {
            await game.tap("CoinsMeter/Body/Add");
            await game.shown(nameof(ShopPopup));
            await game.seconds(2);
            await game.press(Key.Escape);
            await game.gone(nameof(ShopPopup));
            await game.seconds(1);
        }
    });

    [Fact]
    public void whatTheStoreStillHoldsAtTheStartIsPaidOnceAndThenConfirmed()
    {
        var before = 0;
        RoomGame.play(_folder, async game =>
        {
            player.piggyBankData.currency = 1600;
            before = crystals;
            service<IRewardPayer>().pay("store/paid", static () => { });
            await game.frames();
        });
        File.WriteAllText(Path.Combine(_folder, PracticeStore.FILE), """
            [{"productId":"Crystals2","transactionId":"paid"},{"productId":"Crystals1","transactionId":"open"},{"productId":"PiggyBank","transactionId":"pig"}]
            """);
        GameDriver.play(async game =>
        {
            Velmora.Desktop.DesktopGame.start(game.world);
            await game.seconds(5);
            // Each of the two has its own gift.
            await RewardPopupTests.collect(game);
            await RewardPopupTests.collect(game);
            Assert.Equal((before + 500 + 1600, 0, 0), (crystals, player.piggyBankData.currency, store.unconfirmedCount));
        }, new WorldOptions { dataFolder = _folder });
    }

    [Fact]
    public void aShopWithoutAStoreSaysSoAndOpensOnceThereIsOne() => RoomGame.play(null, async game =>
    {
        store.startFailure = InitializationFailureReason.PurchasingUnavailable;
        service<IShopManager>().retryInitialization();
        await game.frames(2);
        Assert.False(service<IShopManager>().isProductIdAvailable("Crystals1"));
        store.startFailure = null;
        await game.tap("CrystalsMeter/Body/Add");
        Assert.StartsWith("We're sorry", await readError(game));
        await game.gone("ShopPopup");
        await game.seconds(1.5f);
        await game.tap("CrystalsMeter/Body/Add");
        await game.seconds(1.5f);
        await game.tap(buyButtonOf("Toolbox"));
        await game.shown("PracticeSheet(Clone)/Sheet/Body/Confirm");
    });

    [Fact]
    public void whereThereHasNeverBeenAStoreTheEmptyShopSaysSoAndLetsThePlayerGo() => RoomGame.play(null, async game =>
    {
        goTo(firstLevelWithOffers);
        await game.tap("CrystalsMeter/Body/Add");
        Assert.StartsWith("We're sorry", await readError(game));
        await game.gone("ShopPopup");
        await game.seconds(1.5f);
        Assert.Null(game.world.find("OfferIcon"));
        Assert.False(GameSession.Instance!.getPopupManager().isAnyPopupActive());
        await game.tap("RoomHud/Play/Body");
    }, onStarted: static game => registerNoStore(game).forget());

    [Fact]
    public void eachOfferThatIsBoughtLeadsToLargerOnesAndThePiggyBankPaysAllThatItHolds() => RoomGame.play(null, async game =>
    {
        var offers = service<IDoubleOffersController>();
        Assert.False(offers.hasOffers());
        Assert.Null(game.world.find("OfferIcon"));
        goTo(firstLevelWithOffers);
        store.answer = PracticeAnswer.Sell;
        player.piggyBankData.currency = 77;
        foreach (var size in new[] { OfferComboType.STARTER, OfferComboType.SMALL_MEDIUM, OfferComboType.MEDIUM_LARGE,
            OfferComboType.MEDIUM_LARGE })
        {
            await game.seconds(1.5f);
            Assert.Equal(size, sizeOf(offers));
            foreach (var shelf in new[] { shop.items, shop.moreItems })
                Assert.StartsWith($"{offers.offerData.leftOffer.productId} {offers.offerData.rightOffer.productId} Toolbox", namesOn(shelf));
            var bought = $"\"offerId\":{offers.offerData.rightOffer.offerId},";
            await game.tap("OfferIcon/Icon");
            var isGiftThere = false;
            GameSession.getModel().getContext<SceneUIContext>(SceneUIContext.NAME)!.getButtonContext(UIElement.PLAY_BUTTON).show.add(
                () => Assert.True(isGiftThere, "The buttons flash up between the offer and its gift"));
            await game.tap("Second/Card/Buy");
            await game.shown("UniversalRewardPopup");
            isGiftThere = true;
            await RewardPopupTests.collect(game);
            Assert.Contains(game.log, line => line.Contains("Send command [purchaseOffer]") && line.Contains(bought));
        }
        Assert.Equal(77, player.piggyBankData.currency);
        goTo(2);
        await game.seconds(1.5f);
        Assert.Equal((false, null), (offers.hasOffers(), game.world.find("OfferIcon")));
        Assert.StartsWith("Toolbox", namesOn(shop.items));
        goTo(firstLevelWithOffers);
        var (sender, device) = (service<ICommandSender>(), service<IDeviceIdentifierProvider>().getDeviceId());
        Assert.Equal(4, (await sender.askAsync(new GetOfferCommand(device, OfferType.OutOfMovesOffer))).data!.comboId);
        await Assert.ThrowsAsync<ServerResponseException>(() => sender.askAsync(new PurchaseOfferCommand(device, 1, 7, 1, "USD")));
        await sender.askAsync(new ResetOfferCommand(device));
        Assert.Equal(1, (await sender.askAsync(new GetOfferCommand(device, OfferType.DoubleOffer))).data!.comboId);

        var limit = service<IConfigProvider>().getConfig<PiggyBankConfig>().limit;
        foreach (var (saved, isForSale) in new[] { (limit - 1, false), (limit, true), (limit + 7, true) })
        {
            var before = crystals;
            player.piggyBankData.currency = saved;
            await game.seconds(1.5f);
            await game.tap("PiggyBankIcon/Icon");
            var content = await game.shown("PiggyBankPopup/Panel/Body/Bar/Text");
            Assert.Equal(isForSale ? $"{saved}" : $"{saved} / {limit}", content.get<Label>()!.text);
            await game.tap(isForSale ? "PiggyBankPopup/Panel/Body/Buy" : "PiggyBankPopup/Panel/Close");
            if (isForSale)
                await RewardPopupTests.collect(game);
            Assert.Equal(isForSale ? (before + saved, 0) : (before, saved), (crystals, player.piggyBankData.currency));
        }
    });

    [Fact]
    public void aLevelWithoutMovesGoesOnAfterATripToTheShopAndAfterAnOffer() => RoomGame.play(null, async game =>
    {
        store.answer = PracticeAnswer.Sell;
        await enter(game, 26);
        service<ICurrencyManager>().remove(CurrencyTypes.CRYSTALS, crystals);
        await RoomGame.rest(game);
        RoomGame.level.levelHistory.setMovesCount(1);
        RoomGame.swap();
        await game.shown("PreFailPopup", 30);
        await game.tap("PlayOn");
        await game.seconds(1.5f);
        await game.tap(buyButtonOf("Toolbox"));
        await RewardPopupTests.collect(game);

        await game.tap("Offers/Next");
        await game.seconds(0.7f);
        await game.tap(game.find("Offers/Window/Row").transform.child(1).sceneObject.child("Card/Buy")!);
        await RewardPopupTests.collect(game);
        await game.shown("MovesAddedPopup");
        await game.gone("MovesAddedPopup");
        Assert.Equal((10, SessionStatus.PLAY), (RoomGame.level.levelHistory.countOfMoves, RoomGame.level.currentStatus));
        await RoomGame.swipe(game);
        Assert.Equal(9, RoomGame.level.levelHistory.countOfMoves);
    });

    [Fact]
    public void theOffersFollowASwipeAtTheFootOfTheScreenAndEscapeCannotGiveUpALevelWhoseMovesAreBeingBought() =>
        RoomGame.play(null, async game =>
        {
            await enter(game, 26);
            await RoomGame.rest(game);
            RoomGame.level.levelHistory.setMovesCount(1);
            RoomGame.swap();
            await game.shown("PreFailPopup", 30);
            await game.seconds(2);
            var row = game.find("Offers/Window/Row").transform;
            foreach (var (height, way, offer) in new[] { (130, 300, 0), (900, -300, 0), (130, -300, 1), (130, -300, 1), (130, 300, 0) })
            {
                await game.drag(new Vector2(720, height), new Vector2(720 + way, height), 0.5f);
                await game.seconds(0.7f);
                Assert.Equal(-1580 * offer, row.anchoredPosition.X, 1f);
                Assert.Equal(offer == 0, game.world.find("Next") != null);
            }

            await game.tap(row.child(0).sceneObject.child("Card/Buy")!);
            await game.press(Key.Escape);
            await game.tap("Confirm");
            for (var presses = 0; presses < 600 && game.world.find("PreFailPopup") != null; presses++)
                await game.press(Key.Escape);
            await game.seconds(4);
            Assert.Equal((5, SessionStatus.PLAY), (RoomGame.level.levelHistory.countOfMoves, RoomGame.level.currentStatus));
        });

    [Fact]
    public void aSecondClickOnTheYesToAnOfferPaysForNothingBehindIt() => RoomGame.play(null, async game =>
    {
        await enter(game, 26);
        await RoomGame.rest(game);
        RoomGame.level.levelHistory.setMovesCount(1);
        RoomGame.swap();
        await game.shown("PreFailPopup", 30);
        await game.seconds(2);
        var before = crystals;
        await game.tap(game.find("Offers/Window/Row").transform.child(0).sceneObject.child("Card/Buy")!);
        await game.seconds(1);
        var yes = game.placeOf(game.find("Confirm"));
        await game.tap(yes);
        await game.tap(yes);
        await RewardPopupTests.collect(game);
        await game.gone("PreFailPopup");
        await game.seconds(3);
        Assert.Equal((before + 500, 5), (crystals, RoomGame.level.levelHistory.countOfMoves));
    });

    [Fact]
    public void aPurchaseStaysWithTheStoreWhileTheDiskRefusesItAndIsNotPaidAgainWhenItsProductIsAskedFor() =>
        RoomGame.play(_folder, async game =>
        {
            var (before, save) = (crystals, Path.Combine(_folder, "Player.enc"));
            File.Delete(save);
            Directory.CreateDirectory(save);
            game.expectError("PersistenceManager]");
            store.answer = PracticeAnswer.Sell;
            service<IShopManager>().initiatePurchase("Crystals1");
            await game.seconds(1);
            Assert.Equal((before + 500, 1), (crystals, store.unconfirmedCount));

            Directory.Delete(save);
            await game.until(() => service<IRewardPayer>().isOnDisk, "the next attempt to save", 120);
            game.expectError("DuplicateTransaction");
            service<IShopManager>().initiatePurchase("Crystals1");
            await game.seconds(1);
            Assert.Equal((before + 500, 0), (crystals, store.unconfirmedCount));
        });

    [Fact]
    public void theShortShelfGoesByOrderTheLongOneByTheConfigurationAndNothingIsSoldWithoutAConnection()
    {
        FlakyLine line = null!;
        RoomGame.play(null, async game =>
        {
            var packs = service<IConfigProvider>().getConfig<ShopConfig>().items;
            (packs[0].orderId, packs[2].visible, packs[3].rewardId) = (7, false, -1);
            service<IShopManager>().retryInitialization();
            await game.frames(2);
            Assert.Equal("MovingVan Crystals3 Crystals4 Toolbox Coins3 seeMore", namesOn(shop.items));
            Assert.StartsWith("Toolbox MovingVan Crystals3", namesOn(shop.moreItems));

            (line.loses, line.staysDown, store.answer) = (static _ => true, true, PracticeAnswer.Sell);
            game.expectError("faced disconnect");
            GameSession.Instance!.uploadUserData(static _ => { }, true);
            await game.until(() => line.lostReplies > 0, "the line to drop");
            var before = crystals;
            game.expectError("no internet connection");
            service<IShopManager>().initiatePurchase("Toolbox");
            await game.seconds(1);
            Assert.Equal(before, crystals);
        }, onStarted: _ => line = FlakyLine.plug());
    }

    [Theory]
    [InlineData(14, 0)]
    [InlineData(15, 50)]
    public void aWinFillsThePiggyBankOnceItHasBeenSeen(int level, int saved) => RoomGame.play(null, async game =>
    {
        await enter(game, level);
        RoomGame.level.surroundings.completeLevel(0);
        Assert.Equal(saved, Model.instance.getContext<PiggyBankContext>(PiggyBankContext.NAME)!.currency);
    });

    [Theory]
    [InlineData(Environment.STAGE)]
    [InlineData(Environment.LIVE)]
    public void nothingIsGivenAwayWherePlayersWouldPay(Environment environment) => RoomGame.play(null, async game =>
    {
        await game.tap("CrystalsMeter/Body/Add");
        Assert.StartsWith("We're sorry", await readError(game));
        Assert.False(service<IShopManager>().isProductIdAvailable("Crystals1"));
    }, onStarted: _ => ApplicationConstants.ENV = environment);

    private static async Task registerNoStore(GameDriver game)
    {
        await game.until(static () => GameSession.getServiceLocator() != null, "the session");
        GameSession.getServiceLocator().registerService<IStore>(new NoStore());
    }

    private static OfferComboType sizeOf(IOffersController offers) =>
        service<IConfigProvider>().getConfig<OffersConfig>().combos.Single(combo => combo.id == offers.offerData.comboId).comboType;

    /// <summary>What lies on a shelf, without packs that may come to the shop one day.</summary>
    private static string namesOn(DataListContext shelf) =>
        string.Join(" ", shelf.List.Select(static card => (card as ShopProductItemContext)?.productId ?? (string)card["type"]!)
            .Where(static name => _packs.Contains(name) || !service<IConfigProvider>().getConfig<ShopConfig>().items.Exists(pack => pack.productId == name)));

    private static SceneObject buyButtonOf(string productId)
    {
        var card =
            (shop.isForCoins ? shop.coinItems : shop.isShort ? shop.items : shop.moreItems).List.Single(item => (item as ShopProductItemContext)?.productId == productId);
        return World.current.find(card.id)!.child("Card/Buy")!;
    }

    private static async Task<string> readError(GameDriver game)
    {
        await game.shown("ErrorPopup");
        await game.seconds(1);
        var text = game.find<ErrorPopup>().sceneObject.getAllInChildren<Label>().Single(static x => x.sceneObject.name == "Message").text;
        Assert.Null(game.world.find("LoadingScreen"));
        await game.tap("Ok");
        await game.gone("ErrorPopup");
        return text;
    }
}
