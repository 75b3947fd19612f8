using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Account.Social;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Net.Transport;
using Velmora.Server.Local;
using Velmora.Tests.Game.Content.Levels;
using Xunit;

namespace Velmora.Tests.Game.Content;

/// <summary>The whole road from a file on the server to a record in the running game.</summary>
public sealed class ServerContentTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void whatChangesOnTheServerChangesTheRunningGame()
    {
        var builtIn = new EmbeddedConfigProvider().getConfig<LevelsConfig>();
        publish("Configs/levels.json", $$"""{"name":"levels","version":{{builtIn.version + 1}},"maxLevel":{{builtIn.maxLevel + 100}}}""");
        publish("Levels/1.json", BuiltInContent.readText("Data/Levels/1")!);
        using var server = new LocalServer(Path.Combine(_game.dataFolder, "content"));
        var socket = new SocketConnectionProvider("", new DeviceIdentifierProvider());
        var clock = new ServerTimestampHolder();
        var sender = new SocketCommandSender(socket, clock);
        var monitor = new ConfigMonitor();
        using var configs = new ConfigUpdater(new ConfigLoader(sender, new DeviceIdentifierProvider()), new ConfigCache(""),
            new EmbeddedConfigProvider(), new SocketCommandReceiver(socket, clock), socket, monitor.configsUpdated);
        Assert.Equal(builtIn.maxLevel, configs.getConfig<LevelsConfig>().maxLevel);

        _game.run(monitor.ensureConfigsUpdatedAsync());
        Assert.Equal(builtIn.maxLevel + 100, configs.getConfig<LevelsConfig>().maxLevel);

        publish("Configs/levels.json", $$"""{"name":"levels","version":{{builtIn.version + 2}},"maxLevel":3000}""");
        server.server.lookForNewContent();
        _game.frames(10);
        Assert.Equal(3000, configs.getConfig<LevelsConfig>().maxLevel);

        var store = new LevelStore();
        var downloader = new AsyncLevelDownloader(sender, new DeviceIdentifierProvider(), store, store);
        var level = _game.run(downloader.dowloadLevelAsync(1));
        Assert.Equal(1, level.id);
        Assert.NotEmpty(store.getLevel(level)!.data!.gameField!);
        Assert.Empty(_game.takeErrors());
    }

    private void publish(string path, string text)
    {
        var file = Path.Combine(_game.dataFolder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
