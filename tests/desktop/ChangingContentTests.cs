using Newtonsoft.Json.Linq;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Screens;
using Velmora.Game.Rooms.Scene;
using Velmora.Tests.Game.Economy.Rewards;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

/// <summary>A host changes its content under players who are in the middle of something.</summary>
public sealed class ChangingContentTests : IDisposable
{
    private const int NEW_REWARD = 9001;

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-").FullName;

    private static PracticeStore store => (PracticeStore)service<IStore>();

    private static int crystals => player.currencies.crystals;

    private static IEnumerable<ShopProductItemContext> cards =>
        GameSession.getModel().getContext<ShopContext>(ShopContext.NAME)!.moreItems.List.OfType<ShopProductItemContext>();

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void aPackPaysTheRewardOfTheDayAndIsNotSoldWithoutOne() => play(_folder, async game =>
    {
        var before = crystals;
        store.answer = PracticeAnswer.Defer;
        service<IShopManager>().initiatePurchase("Crystals1");
        await game.seconds(1);
        await publish(game, "Configs/shop", static shop =>
        {
            foreach (var item in shop["items"]!.Where(static item => (string?)item["storePurchaseId"] is "Crystals1" or "Crystals2"))
                item["rewardId"] = NEW_REWARD;
        });

        game.expectError("which doesn't exist");
        game.expectError("has been paid for and waits");
        Assert.False(service<IShopManager>().isProductIdAvailable("Crystals1"));
        store.approveDeferred();
        await game.seconds(1);
        store.answer = PracticeAnswer.Sell;
        service<IShopManager>().initiatePurchase("Crystals2");
        await game.seconds(1);
        Assert.Equal((before, 1), (crystals, store.unconfirmedCount));
        Assert.Equal(["Crystals1", "Crystals2"], cards.Where(static card => card["isAvailable"] is false).Select(static card => card.productId));

        await publish(game, "Configs/generatedRewards", addReward);
        Assert.Equal((before + 700, 0), (crystals, store.unconfirmedCount));
        Assert.DoesNotContain(cards, static card => card["isAvailable"] is false);
        await RewardPopupTests.collect(game);
        service<IShopManager>().initiatePurchase("Crystals1");
        await RewardPopupTests.collect(game);
        Assert.Equal((before + 1400, 0), (crystals, store.unconfirmedCount));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aRewardThatDoesNotExistYetIsPaidOnceWhenItDoes(bool isRestarted)
    {
        var before = 0;
        play(_folder, async game =>
        {
            game.expectError("there is no reward 9001");
            before = crystals;
            service<IRewardPayer>().pay("test/1", NEW_REWARD, RewardTypes.CHEST);
            service<IPromisedRewards>().promise(new Prize(NEW_REWARD, RewardTypes.TIME_LIMITED_GENERATOR) { share = 0.5f });
            Assert.Equal(before, crystals);
            for (var times = 0; times < 2 && !isRestarted; times++)
                await publish(game, "Configs/generatedRewards", times == 0 ? addReward : static _ => { });
            Assert.Equal(isRestarted ? before : before + 1050, crystals);
        });
        for (var start = 0; start < 3; start++)
        {
            if (isRestarted && start == 1)
                write("Configs/generatedRewards", addReward);
            play(_folder, async game =>
            {
                game.expectError("there is no reward 9001");
                await game.seconds(2);
                Assert.Equal(isRestarted && start == 0 ? before : before + 1050, crystals);
            });
        }
    }

    [Fact]
    public void aBegunRoomThatIsSwitchedOffLeavesTheOthersOpen()
    {
        play(_folder, async game =>
        {
            player.rooms.getRoomSaveByRoomId(1).isFullyOpen = player.rooms.getRoomSaveByRoomId(4).isFullyOpen = true;
            player.rooms.getRoomSaveByRoomId(2).inProgress = true;
            await Furnishing.goToRoom(game, 2);
        });
        write("Configs/rooms", static rooms => rooms["rooms"]!.Single(static room => (int)room["id"]! == 2)["enabled"] = false);
        play(_folder, async game =>
        {
            game.expectError("contains no room id : 2");
            await Furnishing.goToRoom(game, 4);
            var old = Furnishing.scene;
            await game.tap("ChooseRoom");
            await game.seconds(1);
            await game.tap("Begin");
            await game.until(() => !Lifetime.exists(old) && RoomSceneManager.findInstance() is { isRoomInited: true }, "the next room");
            Assert.Equal(3, service<IRoomManager>().currentRoomId);
        });
    }

    [Fact]
    public void aMendedLevelReachesThoseWhoAreStuckInIt() => play(_folder, async game =>
    {
        await enterLevel(game);
        var moves = level.levelHistory.countOfMoves;
        await publish(game, "Levels/1", static mended => mended["data"]!["countOfMoves"] = (int)mended["data"]!["countOfMoves"]! + 7);
        await rest(game);
        level.levelHistory.setMovesCount(1);
        swap();
        await game.until(() => game.world.find("PreFailPopup") != null || game.world.find("FailLevelPopup") != null, "the end", 60);
        if (game.world.find("PreFailPopup") != null)
            await game.tap("PreFailPopup/Panel/Close");
        await game.shown("FailLevelPopup", 30);
        await game.seconds(1);
        await game.tap("TryAgain");
        await game.shown("SceneTransitionScreen");
        await game.gone("SceneTransitionScreen");
        await game.until(static () => level.isFullyGenerated, "the field");
        Assert.Equal(moves + 7, level.levelHistory.countOfMoves);
    });

    [Fact]
    public void whoHasWonAllLevelsThatExistIsPromisedMoreWhateverTheConfigurationSays()
    {
        var last = 0;
        play(_folder, async game =>
        {
            last = service<ILevelProgression>().getMaxLevel().id;
            service<ILevelProgression>().setCurrentLevel(last + 1, 0);
            service<IPlayerPersistenceManager>().save();
            await game.seconds(1);
        });
        write("Configs/levels", levels => levels["maxLevel"] = last + 50);
        play(_folder, async game =>
        {
            // The last win is celebrated first.
            await game.shown("OpenGift", 15);
            await game.seconds(1.8f);
            await game.tap("OpenGift");
            await game.tap("RoomRewardPopup/Collect");
            await game.gone("RoomRewardPopup");
            await game.seconds(1);
            await game.tap("RoomHud/Play/Body");
            await game.shown("ComingSoonPopup");
            await game.press(Key.Escape);
            await game.gone("ComingSoonPopup");
            Assert.NotNull(game.world.find("NoLevel"));
            Assert.DoesNotContain(Enum.GetValues<GameEventType>(), static type => service<IEventsDataHolder>().getEventData(type).available);

            // As soon as the promise is kept, the room says so, and Play leads on.
            await publish(game, $"Levels/{last + 1}", level => level["level"] = last + 1, like: $"Levels/{last}");
            Assert.Null(game.world.find("NoLevel"));
            await game.tap("RoomHud/Play/Body");
            await game.shown("StartLevelPopup");
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aMandatoryUpdateLetsTheLevelEndFirst(bool comesBeforeTheField)
    {
        LateLine line = null!;
        play(_folder, async game =>
        {
            if (comesBeforeTheField)
            {
                await game.seconds(0.6f);
                await game.tap("RoomHud/Play/Body");
                await game.seconds(0.5f);
                await game.tap("StartLevel");
                await forceUpdate(game);
                await game.shown("LevelView");
                await game.gone("SceneTransitionScreen");
                await game.until(static () => level.isFullyGenerated, "the field");
            }
            else
            {
                await enterLevel(game);
                await swipe(game);
                await forceUpdate(game);
            }
            await game.seconds(1);
            Assert.Null(game.world.find<MandatoryUpdatePopup>());

            await win(game);
            await game.shown(nameof(MandatoryUpdatePopup), 90);
            Assert.Equal(2, player.currentLevel);
            await game.gone("LevelView");
        }, onStarted: game =>
        {
            line = LateLine.plug();
            openSoon(game).forget();
        });

        async Task forceUpdate(GameDriver game)
        {
            line.garble = static text => text.Replace("\"appllicationUpdate\":false", "\"appllicationUpdate\":true");
            DesktopGame.server!.push("forceUpdate");
            await game.until(static () => service<IApplicationUpdateChecker>().needToUpdate, "the server's word");
        }

        async Task openSoon(GameDriver game)
        {
            await game.seconds(1);
            line.open();
        }
    }

    private static void addReward(JObject rewards) =>
        ((JArray)rewards["rewards"]!).Add(new JObject { ["id"] = NEW_REWARD, ["crystals"] = 700 });

    private async Task publish(GameDriver game, string path, Action<JObject> edit, string? like = null)
    {
        write(path, edit, like);
        DesktopGame.server!.lookForNewContent();
        await game.seconds(1);
    }

    /// <summary>Puts a newer version among the content of the server.</summary>
    private void write(string path, Action<JObject> edit, string? like = null)
    {
        var file = Path.Combine(_folder, "content", path + ".json");
        var json = JObject.Parse(File.Exists(file) ? File.ReadAllText(file) : BuiltInContent.readText("Data/" + (like ?? path))!);
        edit(json);
        json["version"] = (int)json["version"]! + 1;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, json.ToString());
    }
}
