/*
 * Runs a reset of the player's progress against a real in-process server and a simulated game that
 * is logged in to it. The services the reseter draws on are registered first, then the player is
 * moved to level 30 and uploaded, so both sides hold something to lose. After the reset the same
 * level is expected in the game and in the server's record of account 1.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Stars;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking;
using Velmora.Server;
using Velmora.Tests.Game.Tracking;
using Xunit;

namespace Velmora.Tests.Game.Account.Progress;

public sealed class ProgressReseterTests
{
    [Theory]
    [InlineData(1, 4, 5)]
    [InlineData(20, 4, 1)]
    public void thePlayerStartsOverHereAndOnTheServer(int interval, int skipped, int level)
    {
        using var server = new GameServer(new ServerOptions { signSalt = SimulatedGame.SALT });
        using var game = new SimulatedGame(server, null).loggedIn();
        var services = game.services;
        services.getService<IConfigProvider>().setConfig(new LevelsConfig
        {
            name = ConfigNames.getConfigNameByClass<LevelsConfig>(), levelToStartIncrease = interval, levelsIncreaseVal = skipped,
        });
        var metadata = new EmbeddedLevelsMetadata("Data/Levels");
        services.registerService<ILevelPersistenceMetadata>(metadata);
        services.registerService<ILevelProgression>(new LevelProgression(game.progress, metadata));
        services.registerService<ITrackingSystem>(new ReportNotes());
        services.registerService<IStarsEventReseter>(new NoStarsEvent());
        services.registerService<ICommandSender>(new SocketCommandSender(
            services.getService<ISocketConnectionProvider>(), services.getService<IServerTimestampHolder>()));
        // Level 30 differs from both expected results, 5 and 1, so a reset that did nothing would
        // fail.
        game.player.currentLevel = 30;
        game.upload();
        Assert.Equal(1, game.world.settings.getInt("PlayerId"));

        var resets = 0;
        var reseter = services.createWithInjection<ProgressReseter>();
        reseter.onProgressReset += () => resets++;
        reseter.reset();
        // The outcome is read only after these frames, which give the exchange with the server
        // time to run.
        game.frames(20);

        Assert.Equal((level, 0, 1), (game.player.currentLevel, game.world.settings.getInt("PlayerId"), resets));
        // The comma closes the number: without it, level 1 would also match a record still at 10
        // or 15.
        Assert.Contains($"\"currentLevel\":{level},", server.accounts.findAccount(1).progress);
    }

    private sealed class NoStarsEvent : IStarsEventReseter
    {
        public event Action onReset { add { } remove { } }

        public Task resetAsync() => Task.CompletedTask;
    }
}
