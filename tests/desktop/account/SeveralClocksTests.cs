/*
 * Plays whole sittings with the device clock set wrong and checks how long timed goods still last.
 * The sittings share the folder of the installation "home", so a later one finds what an earlier
 * one has stored. setClock runs as a sitting starts, before the story gives or measures anything,
 * and keeps the minute of the story apart from the error of the device.
 */
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Net.Transport;
using Velmora.Tests.Desktop.Events;
using Xunit;
using static Velmora.Tests.Desktop.Account.Installations;

namespace Velmora.Tests.Desktop.Account;

/// <summary>The device's clock is wrong, and the server's is not always there to be asked.</summary>
public sealed class SeveralClocksTests : IDisposable
{
    private readonly Installations _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(5)]
    [InlineData(-5)]
    [InlineData(3 * 24 * 60)]
    public void whoJoinsAHostAndComesBackKeepsAllThatWasWonAndGivenThere(int wrongMinutes)
    {
        playAlone(0, static _ => Task.CompletedTask);
        playOnHost(1, static async game =>
        {
            get<ILevelProgression>().setCurrentLevel(20, 1);
            await TimedGoodsTests.giveAll(game);
            await upload(game);
        });
        playAlone(3, static async game =>
        {
            await game.seconds(2);
            Assert.Equal(20, player.currentLevel);
            // Given in minute 1 and looked at in minute 3: two minutes of the quarter of an hour
            // are gone, whatever wrongMinutes is.
            TimedGoodsTests.assertLeft(13 * 60);
        });

        void playAlone(int minute, Func<GameDriver, Task> story) => RoomGame.play(_world.folderOf("home"), story, withQuestions: true,
            startUtc: new WorldOptions().startUtc.AddHours(1), onStarted: game => setClock(game, minute, wrongMinutes));

        void playOnHost(int minute, Func<GameDriver, Task> story) =>
            _world.sit("home", story, onStarted: game => setClock(game, minute, wrongMinutes));
    }

    /// <summary>It says something only after the game has begun without it.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(70, false)]
    [InlineData(-70, false)]
    [InlineData(70, true)]
    [InlineData(-70, true)]
    public void whatIsGivenBeforeTheServerHasToldTheTimeLastsAsLongAsItSays(int wrongDays, bool isFromAnEarlierSitting)
    {
        FlakyLine line = null!;
        // This sitting has neither a wrong clock nor a failing line; only the next one has.
        if (isFromAnEarlierSitting)
            _world.sit("home", TimedGoodsTests.giveAll);
        _world.sit("home", async game =>
        {
            if (!isFromAnEarlierSitting)
                await TimedGoodsTests.giveAll(game);
            await game.seconds(2);
            // From here the host can answer; until now each command has failed.
            line.fails = static _ => false;
            await upload(game);
            await game.seconds(2);
            TimedGoodsTests.assertLeft(TimedGoodsTests.QUARTER);
        }, onStarted: game =>
        {
            game.expectError("");
            setClock(game, 0, wrongDays * 24 * 60);
            // What LateLine leaves in create goes to the tracking, and the saved one is put back,
            // so that FlakyLine, plugged in last, works on the game's own line.
            var connect = SocketClients.create;
            LateLine.plug();
            SocketClients.createForTracking = SocketClients.create;
            SocketClients.create = connect;
            line = FlakyLine.plug();
            line.fails = static _ => true;
        });
    }

    private static void setClock(GameDriver game, int minute, int wrongMinutes) =>
        (game.world.clock.shift, game.world.clock.wrongBy) = (TimeSpan.FromMinutes(minute), TimeSpan.FromMinutes(wrongMinutes));
}
