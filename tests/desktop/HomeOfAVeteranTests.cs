using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Economy;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Tools.Reliability;
using Xunit;
using static Velmora.Tests.Desktop.Furnishing;

namespace Velmora.Tests.Desktop;

/// <summary>A player who came before there was a home: thirty levels, thousands of coins, and nothing to spend them on.</summary>
public sealed class HomeOfAVeteranTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-test-").FullName;

    private static PlayerData player => HomeMaker.get<IPlayerPersistenceManager>().player;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void movesIntoThePorchWithAllTheyHad()
    {
        play(game =>
        {
            player.currentLevel = 30;
            purse.add(CurrencyTypes.COINS, 5432 - purse.getCurrency(CurrencyTypes.COINS));
            player.rooms = new RoomsSave { currentRoomId = 1 };
            return Task.CompletedTask;
        });
        play(async game =>
        {
            var maker = new HomeMaker(game);
            Assert.Equal((30, 5432, 1), (player.currentLevel, purse.getCurrency(CurrencyTypes.COINS),
                HomeMaker.get<IRoomManager>().currentRoomId));
            // The first box is a present.
            await maker.furnish(static () => room.isRoomItemOpened("asset_1") && purse.getCurrency(CurrencyTypes.COINS) == 5432
                || player.currentLevel != 30, []);
            Assert.Equal((HomeMaker.NAME, 30), (player.name, player.currentLevel));
            await maker.furnish(() => maker.isDone([]), []);
            Assert.True(save.isFullyOpen);
            Assert.Equal(30, player.currentLevel);
        });
    }

    private void play(Func<GameDriver, Task> story) => GameDriver.play(async game =>
    {
        await new HomeMaker(game).comeHome();
        await story(game);
    }, new WorldOptions { dataFolder = _folder, cacheFolder = Path.Combine(_folder, "cache") }, longest: 2000);
}
