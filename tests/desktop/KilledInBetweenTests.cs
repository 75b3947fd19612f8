using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Desktop;

/// <summary>A game that is killed comes back with what its save holds in that moment: with a price and what it bought, or neither.</summary>
public sealed class KilledInBetweenTests : IDisposable
{
    private const int PORCH = 1, TOOLBOX = 35;

    private readonly string _folder = Directory.CreateTempSubdirectory("killed").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void aRoomsGiftComesWithTheNoteThatItWasGiven()
    {
        giveForPorch(TOOLBOX);
        RoomGame.play(_folder, static async game =>
        {
            await Furnishing.furnishAllButLast(game, PORCH);
            var coins = player.currencies.coins;
            await game.tap("Pick");
            Assert.Equal([(false, 0, 0, false), (true, 2000, 2, true)], await watch(game, 8, save => (
                save.rooms.getRoomSaveByRoomId(PORCH).isFullyOpen, save.currencies.coins - coins,
                save.inGameBoosters.getOverallCountByType(InGameBoosterTypes.TRAIN), save.livesData.unlimitedModeEndTimeStamp > 0)));
        });
    }

    [Fact]
    public void whatIsBoughtWithCrystalsComesWithItsPrice() => RoomGame.play(_folder, static async game =>
    {
        service<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 5000);
        service<ILivesManager>().removeAllLives();
        await game.seconds(1);

        service<ILivesShopManager>().buyLives();
        Assert.Equal(2, (await watch(game, 1, static save => (save.currencies.crystals, save.livesData.lives))).Count);
        player.preGameBoosters.tryToBuy((int)PreGameBoosterTypes.BOMB);
        Assert.Equal(2, (await watch(game, 1, static save => (save.currencies.crystals,
            save.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.BOMB)))).Count);
    });

    private void giveForPorch(int rewardId)
    {
        var rooms = JObject.Parse(File.ReadAllText(Path.Combine(BuiltInContent.root, "Data", "Configs", "rooms.json")));
        rooms["version"] = (int)rooms["version"]! + 1;
        rooms.Descendants().OfType<JProperty>().First(static one => one.Name == "rewardId").Value = rewardId;
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, "content", "Configs")).FullName, "rooms.json"),
            rooms.ToString());
    }

    /// <summary>What the save has held, one after the other, as it changed.</summary>
    private static async Task<List<T>> watch<T>(GameDriver game, double seconds, Func<PlayerData, T> look)
    {
        var (save, seen) = (new PlayerPersistenceManager("Player.enc", service<IFileEncryption>(), null), new List<T>());
        for (var end = game.world.clock.time + seconds; game.world.clock.time < end; await game.frames())
        {
            save.load();
            if (look(save.player) is var now && !seen.Contains(now))
                seen.Add(now);
        }
        return seen;
    }
}
