using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Login;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Screens.Popups;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Time;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Events.Luck.Screens;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Special;
using Velmora.Game.Ui.Popups;
using Velmora.Server.Inbox;
using Velmora.Tests.Desktop.Events;
using Velmora.Tests.Game.Clubs;
using Velmora.Tools.Trial;
using Xunit;
using static Velmora.Tests.Desktop.Account.Installations;
using static Velmora.Tests.Desktop.Account.SignInTests;

namespace Velmora.Tests.Desktop.Account;

/// <summary>What a window that stands open shows of what its player does in another.</summary>
public sealed class TwoWindowsTests : IDisposable
{
    private const int PORCH = 1, LIVING_ROOM = 2, TEN_MINUTES = 10 * 60;

    private const string CLAIM = "MessagePopup/Panel/Body/Claim";

    private static readonly TimeSpan _aDay = TimeSpan.FromDays(1);

    private readonly Installations _world = new();

    public TwoWindowsTests()
    {
        _world.shareAHome(static () =>
        {
            get<ILevelProgression>().setCurrentLevel(28, 1);
            get<ICurrencyManager>().add(CurrencyTypes.COINS, 5000);
            player.preGameBoosters.setCount((int)PreGameBoosterTypes.ROCKET, 2);
        });
    }

    public void Dispose() => _world.Dispose();

    /// <summary>The laptop stands in the room, or plays a level and comes back to it. Its player goes on where the other window was left.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void theRoomShowsWhatIsFurnishedInAnotherWindow(bool isInLevel) => _world.sit("laptop", async game =>
    {
        var me = await enterRoom(game, PORCH);
        await upload(game);
        if (isInLevel)
            await RoomGame.enterLevel(game);
        var owned = 0;
        _world.sit("desktop", async other =>
        {
            var they = await enterRoom(other, PORCH);
            await Furnishing.buyBox(other);
            while (other.reachable("Pick") != null)
            {
                await Furnishing.pick(other);
                await they.comeToRest();
            }
            if (!isInLevel)
                await Furnishing.buyBox(other);
            await other.seconds(1);
            owned = Furnishing.save.openItems!.Count;
        });
        var scene = Furnishing.scene;
        if (isInLevel)
        {
            await RoomGame.win(game);
            await game.shown("WinPopup", 90);
            await game.gone("LevelView", 30);
            await me.comeToRest();
        }
        await game.seconds(3);
        RoomGame.picture(game, "furnishedElsewhere" + isInLevel);
        Assert.Same(scene, Furnishing.scene);
        Assert.Equal((nameof(Scenes.RoomScene), owned), (SceneSwitcher.current, Furnishing.save.openItems!.Count));
        Assert.All(Furnishing.save.openItems.Keys, static id => Assert.True(Furnishing.room.currentRoom.isItemOpen(id)));

        await (isInLevel ? Furnishing.buyBox(game) : Furnishing.pick(game));
        await me.comeToRest();
        Assert.Equal(owned + 1, Furnishing.save.openItems.Count);
        RoomGame.picture(game, "furnishedHere" + isInLevel);
    });

    /// <summary>The page before its level stands open. Coins come, or the keepsake itself is won in the other window.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void thePageOfAKeepsakeStaysThat(bool isWonElsewhere) => _world.sit("laptop", async game =>
    {
        var me = await enterRoom(game, LIVING_ROOM);
        await Furnishing.furnishUpTo(game, LIVING_ROOM, Furnishing.room.currentRoomConfig.buildItemSequence().Find(static item => item.isSpecial)!.id);
        await upload(game);
        await game.tap("WinIt");
        await game.shown("StartLevel");
        _world.sit("desktop", async other =>
        {
            get<ICurrencyManager>().add(CurrencyTypes.COINS, 17);
            if (isWonElsewhere)
                player.specialLevel++;
            await upload(other);
        });
        await game.seconds(3);
        RoomGame.picture(game, "keepsake" + isWonElsewhere);
        if (isWonElsewhere)
        {
            Assert.False(GameSession.Instance!.getPopupManager().isAnyPopupActive());
            return;
        }
        await game.tap("StartLevel");
        await game.shown("LevelView");
        await game.until(static () => RoomGame.level.isFullyGenerated, "the field");
        Assert.True(RoomGame.level.surroundings.isSpecialLevel);
    });

    /// <summary>The question whether to play for it stands open, and the other window has the furniture before it too.</summary>
    [Fact]
    public void aKeepsakeThatIsWonInAnotherWindowIsNotOfferedHereAnyMore() => _world.sit("laptop", async game =>
    {
        await enterRoom(game, LIVING_ROOM);
        var keepsake = Furnishing.room.currentRoomConfig.buildItemSequence().Find(static item => item.isSpecial)!.id;
        await Furnishing.furnishUpTo(game, LIVING_ROOM, keepsake);
        await upload(game);
        await game.shown("WinIt");
        _world.sit("desktop", async other =>
        {
            await enterRoom(other, LIVING_ROOM);
            player.rooms.getRoomSaveByRoomId(LIVING_ROOM).addSpecialItem(keepsake, 0);
            player.specialLevel++;
            await upload(other);
        });
        await game.gone(nameof(TimeToWinSpecialItemPopup));
        await game.seconds(1);
        RoomGame.picture(game, "keepsakeWonElsewhere");
        await Furnishing.pick(game);
        Assert.True(Furnishing.room.isRoomItemOpened(keepsake));
    });

    /// <summary>The other window is looked at while the last piece still appears, and again when the gift for the room has come.</summary>
    [Fact]
    public void twoWindowsHaveOneGiftForARoomBetweenThem() => _world.sit("laptop", async game =>
    {
        var me = await enterRoom(game, LIVING_ROOM);
        var last = await Furnishing.furnishAllButLast(game, LIVING_ROOM);
        await upload(game);
        var crystals = player.currencies.crystals;
        await game.tap("Pick");
        await game.until(() => Furnishing.room.isRoomItemOpened(last), "the last piece");
        await game.frames(10);
        Assert.False(Furnishing.save.isFullyOpen);
        lookThere(crystals);
        // The piece has brought some by itself.
        crystals = player.currencies.crystals
            + Prizes.crystalsOf(get<IConfigProvider>().getConfig<RoomsConfig>().getRoom(LIVING_ROOM)!.rewardId);
        await me.comeToRest();
        await upload(game);
        Assert.Equal((true, crystals), (Furnishing.save.isFullyOpen, player.currencies.crystals));
        lookThere(crystals);

        void lookThere(int due) => _world.sit("desktop", async other =>
        {
            await enterRoom(other, LIVING_ROOM);
            Assert.Equal((due, null), (player.currencies.crystals, other.world.find<AccountConflictPopup>()));
        });
    });

    [Fact]
    public void todaysRewardThatIsClaimedInAnotherWindowIsNotOfferedHereAnyMore()
    {
        _world.replace("Configs/featureUnlock.json", Switches.unlock("dailyLuck"));
        _world.sit("laptop", async game =>
        {
            await game.shown(nameof(DailyLuckUniversalPopup));
            var crystals = 0;
            _world.sit("desktop", async other =>
            {
                await other.shown(nameof(DailyLuckUniversalPopup));
                await other.seconds(1);
                await other.tap("Card/Claim");
                await other.gone(nameof(DailyLuckUniversalPopup));
                await other.seconds(1);
                crystals = player.currencies.crystals;
            });
            await game.gone(nameof(DailyLuckUniversalPopup));
            await game.seconds(1);
            RoomGame.picture(game, "claimedElsewhere");
            Assert.Equal((crystals, null), (player.currencies.crystals, game.reachable("DailyLuckIcon/Icon")));
        });
    }

    /// <summary>It was lost ten minutes ago, and comes back here as soon as there.</summary>
    [Fact]
    public void aLifeThatIsLostInAnotherWindowIsMissingHereToo() => _world.sit("laptop", async game =>
    {
        await enterRoom(game, PORCH);
        _world.sit("desktop", static async other =>
        {
            await enterRoom(other, PORCH);
            get<ILivesManager>().removeLife();
            player.livesData.timestamp -= TEN_MINUTES;
            await upload(other);
        });
        await game.seconds(2);
        RoomGame.picture(game, "lostElsewhere");
        var lives = get<ILivesManager>();
        Assert.Equal((4, "4"), (lives.lives, game.find("LivesMeter/Body/Icon/Lives").get<Label>()!.text));
        Assert.InRange(lives.getSecondsToRegenerateLife() - lives.getSecondsToNewLife(), TEN_MINUTES - 10, TEN_MINUTES + 10);
    });

    /// <summary>With the note that it was paid, and what it has brought.</summary>
    [Fact]
    public void aPackThatIsBoughtInAnotherWindowIsHereAsItIsThere() => _world.sit("laptop", async game =>
    {
        await enterRoom(game, PORCH);
        var (crystals, owned) = (player.currencies.crystals, "");
        _world.sit("desktop", async other =>
        {
            await enterRoom(other, PORCH);
            ((PracticeStore)get<IStore>()).answer = PracticeAnswer.Sell;
            GameSession.Instance!.tryToBuyShopPurchase("SmallOffer");
            await other.shown("UniversalRewardPopup");
            await other.seconds(1);
            owned = describe();
        });
        await game.seconds(2);
        RoomGame.picture(game, "boughtElsewhere");
        Assert.Equal((crystals + 900, owned), (player.currencies.crystals, describe()));
    });

    /// <summary>
    /// The store asks in both windows whether to buy it. Here the player says so when it has been emptied there, or when this window can't
    /// know that.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aPiggyBankThatIsPaidForTwiceBringsItsCrystalsTwice(bool isLineSilent)
    {
        const int FULL = 1500;
        FlakyLine line = null!;
        _world.sit("laptop", async game =>
        {
            await enterRoom(game, PORCH);
            player.piggyBankData.currency = FULL;
            await upload(game);
            var crystals = player.currencies.crystals;
            await askForThePiggyBank(game);
            line.swallows = _ => isLineSilent;
            _world.sit("desktop", async other =>
            {
                await enterRoom(other, PORCH);
                await askForThePiggyBank(other);
                await other.tap("Sheet/Body/Confirm");
                await other.seconds(1);
                await upload(other);
                Assert.Equal((crystals + FULL, 0), (player.currencies.crystals, player.piggyBankData.currency));
            });
            await game.seconds(1);
            await game.tap("Sheet/Body/Confirm");
            await game.seconds(1);
            line.swallows = static _ => false;
            await game.seconds(isLineSilent ? 40 : 1);
            await upload(game);
            Assert.Equal((crystals + 2 * FULL, 0, null),
                (player.currencies.crystals, player.piggyBankData.currency, game.world.find<AccountConflictPopup>()));
        }, onStarted: _ => line = FlakyLine.plug());
    }

    /// <summary>There were none of them yet, so the bar had no place for them.</summary>
    [Fact]
    public void whatIsNewInThePurseIsSeenWhereverItWasGot() => _world.sit("laptop", async game =>
    {
        await enterRoom(game, PORCH);
        _world.sit("desktop", static async other =>
        {
            get<ICurrencyMultiplierModeScheduler>().scheduleFor(CurrencyTypes.COINS, 2, TEN_MINUTES);
            get<ICurrencyManager>().add(CurrencyTypes.TICKETS, 5);
            get<ICurrencyManager>().add(CurrencyTypes.ANIMATION_CREDITS, 3);
            await upload(other);
        });
        await game.seconds(2);
        RoomGame.picture(game, "gotElsewhere");
        Assert.All(["DoubleCoins", "TicketsMeter", "AnimationCreditsMeter"],
            meter => Assert.Equal(1, game.find($"SecondRow/{meter}/Body").get<CanvasGroup>()!.alpha));
    });

    /// <summary>Its letter is open in both windows. Where the line of one is silent, it is taken there too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void crystalsFromAFriendAreInThePurseOnceAndTheirWordsStay(bool isTakenTwice)
    {
        FlakyLine line = null!;
        _world.sit("laptop", async game =>
        {
            await enterRoom(game, PORCH);
            _world.server.actFor(get<IDeviceIdentifierProvider>().getDeviceId(), static request =>
            {
                new Mailbox(request).post(request.playerId, InboxMessageTypes.RESOURCES_GIFT,
                    new ResourcesGiftMessage.Content { name = "Pim", message = "For the sofa", qty = 50 });
                return true;
            });
            var crystals = player.currencies.crystals;
            await openLetter(game);
            line.swallows = _ => isTakenTwice;
            var owned = "";
            _world.sit("desktop", async other =>
            {
                await enterRoom(other, PORCH);
                await openLetter(other);
                await other.tap(CLAIM);
                await upload(other);
                owned = describe();
            });
            if (isTakenTwice)
                await game.tap(CLAIM);
            line.swallows = static _ => false;
            await game.seconds(isTakenTwice ? 40 : 1);
            RoomGame.picture(game, "openedTwice" + isTakenTwice);
            Assert.Equal((crystals + 50, owned, null), (player.currencies.crystals, describe(), game.reachable(CLAIM)));
            await game.tap("MessagePopup/Panel/Body/Ok");
            await game.gone("MessagePopup");
            Assert.Equal("For the sofa", Assert.Single(ClubGame.textsOf(game, "GiftsPage", "Words")));
        }, onStarted: _ => line = FlakyLine.plug());
    }

    /// <summary>This window shows the clubs to join, or the page of a new one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aClubThatIsJoinedInAnotherWindowLetsThisOneInToo(bool isFounded) => _world.sit("laptop", async game =>
    {
        get<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 1000);
        await enterRoom(game, PORCH);
        await upload(game);
        await lookForAClub(game);
        if (isFounded)
        {
            await game.tap("CreateTab");
            await game.tap("BadgeRow/Choose");
            await game.shown(nameof(GroupSelectBadgePopup));
        }
        var (club, owned) = ("", "");
        _world.sit("desktop", async other =>
        {
            await enterRoom(other, PORCH);
            await lookForAClub(other);
            if (isFounded)
            {
                await other.tap("CreateTab");
                await ClubGame.write(other, "ClubName", "Marmots");
                await other.tap("Found");
            }
            else
            {
                await other.tap(ClubGame.inRow(other, "RecommendedPage", "View"));
                await other.tap("PreviewPage/Side/Card/Join");
            }
            await other.until(static () => GameSession.getModel().userGroup() != null, "the club");
            await other.seconds(2);
            (club, owned) = (GameSession.getModel().userGroup()!.groupName, describe());
        });
        await game.shown("ChatPage");
        await game.seconds(1);
        RoomGame.picture(game, "joinedElsewhere" + isFounded);
        Assert.Null(game.world.find(nameof(GroupSelectBadgePopup)));
        Assert.Equal((club, owned), (GameSession.getModel().userGroup()!.groupName, describe()));
    });

    /// <summary>This window shows the club's chat.</summary>
    [Fact]
    public void whoeverLeavesTheirClubInAnotherWindowFoundsTheNextOneWithoutItsBadge() => _world.sit("laptop", async game =>
    {
        await enterRoom(game, PORCH);
        await lookForAClub(game);
        await game.tap(ClubGame.inRow(game, "RecommendedPage", "View"));
        await game.tap("PreviewPage/Side/Card/Join");
        await game.shown("ChatPage");
        await game.seconds(1);
        Assert.NotEqual(0, GameSession.getModel().groupsNavigation()!.groupIcon);
        _world.sit("desktop", async other =>
        {
            await enterRoom(other, PORCH);
            GameSession.getModel().runCommand("gotoGroups");
            await other.tap("TeamTab");
            await other.tap("TeamPage/Side/Card/Leave");
            await other.tap("GroupConfirmationPopup/Panel/Body/Yes");
            await other.shown("RecommendedPage");
        });
        await game.gone("ChatPage");
        await game.seconds(1);
        RoomGame.picture(game, "leftElsewhere");
        Assert.Equal(0, GameSession.getModel().groupsNavigation()!.groupIcon);
    });

    /// <summary>The news comes while the curtains fall before the level, or as soon as its page has gone.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aChosenBoosterComesIntoTheLevel(bool isPageGone) => _world.sit("laptop", async game =>
    {
        await enterRoom(game, PORCH);
        await game.tap("RoomHud/Play/Body");
        await game.seconds(0.5f);
        await game.tap("BoosterRow/Rocket");
        await game.tap("StartLevel");
        if (isPageGone)
            await game.gone("StartLevelPopup");
        _world.sit("desktop", static async other =>
        {
            get<ICurrencyManager>().add(CurrencyTypes.COINS, 17);
            await upload(other);
        });
        await game.shown("LevelView");
        await game.until(static () => RoomGame.level.isFullyGenerated, "the field");
        await RoomGame.rest(game);
        Assert.Equal(1, player.preGameBoosters.getOverallCountByType((int)PreGameBoosterTypes.ROCKET));
    });

    /// <summary>
    /// Each has lives and double coins for half an hour. The upload of this one doesn't arrive, or its answer doesn't, or the window closes
    /// at once. The other computer, whose clock is a day ahead, buys one as well, or is only given some coins.
    /// </summary>
    [Theory]
    [InlineData("request", 1), InlineData("request", 2)]
    [InlineData("answer", 1), InlineData("answer", 2)]
    [InlineData("window", 1), InlineData("window", 2)]
    public void packsLastAsLongAsTheySayWhateverIsLost(string lost, int packs)
    {
        const int HALF_AN_HOUR = 30 * 60, PATIENCE = 3 * 60;
        FlakyLine line = null!;
        var crystals = 0;
        _world.sit("laptop", async game =>
        {
            game.expectError("");
            await enterRoom(game, PORCH);
            await upload(game);
            crystals = player.currencies.crystals;
            line.swallows = _ => lost == "request";
            (line.loses, line.staysDown) = (_ => lost == "answer", true);
            await buyPack(game);
            if (lost == "window")
                return;
            await game.seconds(2);
            Assert.Equal(lost == "answer" ? 1 : 0, line.lostReplies);
            playThere();
            (line.swallows, line.loses, line.staysDown) = (static _ => false, static _ => false, false);
            await game.seconds(40);
            await upload(game);
            assertOwned(game);
        }, onStarted: _ => line = FlakyLine.plug());
        if (lost == "window")
            playThere();
        foreach (var installation in new[] { "laptop", "desktop" })
            _world.sit(installation, async game =>
            {
                await game.seconds(2);
                await upload(game);
                assertOwned(game);
            }, wrongBy: installation == "desktop" ? _aDay : default);

        void playThere() => _world.sit("desktop", async other =>
        {
            await enterRoom(other, PORCH);
            if (packs == 2)
                await buyPack(other);
            get<ICurrencyManager>().add(CurrencyTypes.COINS, 17);
            await upload(other);
        }, wrongBy: _aDay);

        void assertOwned(GameDriver game)
        {
            Assert.Equal((crystals + packs * 900, null), (player.currencies.crystals, game.world.find<AccountConflictPopup>()));
            foreach (var end in new[] { player.livesData.unlimitedModeEndTimeStamp, player.currencyMultiplierData.timerEndTs[CurrencyTypes.COINS] })
                Assert.InRange(PlayerTime.getSecondsUntil(end), packs * HALF_AN_HOUR - PATIENCE, packs * HALF_AN_HOUR);
        }
    }

    private static async Task buyPack(GameDriver game)
    {
        var crystals = player.currencies.crystals;
        ((PracticeStore)get<IStore>()).answer = PracticeAnswer.Sell;
        GameSession.Instance!.tryToBuyShopPurchase("SmallOffer");
        await game.until(() => player.currencies.crystals > crystals, "the pack");
    }

    private static async Task askForThePiggyBank(GameDriver game)
    {
        await game.tap("PiggyBankIcon/Icon");
        await game.tap("PiggyBankPopup/Panel/Body/Buy");
        await game.shown("Sheet/Body/Confirm");
    }

    private static async Task lookForAClub(GameDriver game)
    {
        GameSession.getModel().runCommand("gotoGroups");
        await game.shown("RecommendedPage");
        await game.seconds(1);
    }

    private static async Task openLetter(GameDriver game)
    {
        GameSession.getModel().runCommand("openInbox");
        await game.tap("GiftsTab");
        await game.seconds(1);
        await game.tap(ClubGame.inRow(game, "GiftsPage", "Claim"));
        await game.shown(CLAIM);
    }

    private static async Task<EventPlayer> enterRoom(GameDriver game, int roomId)
    {
        await Furnishing.goToRoom(game, roomId);
        var me = new EventPlayer(game, null!, static () => { });
        await me.comeToRest();
        return me;
    }
}
