using System.Reflection;
using Velmora.Game.Account.Cohorts;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Spare.Content;
using Velmora.Tests.Game.Content.Configs;
using Velmora.Tests.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Game.Content.Updates;

public sealed class ConfigUpdaterTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly FakeServer _server = new();
    private readonly FakeSocket _socket = new();
    private readonly ConfigMonitor _monitor = new();
    private readonly ConfigCache _cache;
    private readonly ConfigUpdater _updater;
    private int _announced;

    public ConfigUpdaterTests()
    {
        _cache = new ConfigCache("");
        _updater = new ConfigUpdater(
            new ConfigLoader(_server, _server), _cache, new EmbeddedConfigProvider(), _server, _socket, _monitor.configsUpdated);
        _monitor.onConfigsUpdated += () => _announced++;
    }

    public void Dispose()
    {
        _updater.Dispose();
        _game.Dispose();
    }

    private static int builtIn(string config) => new EmbeddedConfigProvider().getConfigVersion(config);

    private static string reply(string configs, int packVersion = 7, int status = 0) =>
        $$$"""{"status_code":{{{status}}},"ts":1,"data":{"packVersion":{{{packVersion}}},"configs":[{{{configs}}}]}}""";

    [Fact]
    public void aNewVersionOnTheServerChangesTheRunningGame()
    {
        var ready = _monitor.ensureConfigsUpdatedAsync();
        _socket.open();
        Assert.StartsWith($$"""{"packVersion":0,"configs":[{"name":"generatedRewards","version":{{builtIn("generatedRewards")}}},""",
            _server.sent[0]);
        Assert.EndsWith(""","deviceId":"device"}""", _server.sent[0]);
        Assert.False(ready.IsCompleted);

        _server.reply(reply("""{"name":"levels","version":1055,"maxLevel":500},{"name":"cohorts","version":2,"cohorts":[{"id":3}]}"""));
        Assert.True(ready.IsCompleted);
        Assert.Equal((500, 3, 1), (_updater.getConfig<LevelsConfig>().maxLevel,
            _updater.getConfig<CohortsConfig>().cohorts[0].id, _announced));

        _server.push("updateVersionMatching");
        Assert.Contains("""{"packVersion":7""", _server.sent[1]);
        Assert.Contains("""{"name":"levels","version":1055}""", _server.sent[1]);
        _server.reply(reply("""{"name":"levels","version":1054,"maxLevel":400}"""));
        Assert.Equal((400, 2), (_updater.getConfig<LevelsConfig>().maxLevel, _announced));
        Assert.Equal(1054, _cache.getConfigVersion("levels"));

        _game.restart();
        using var next = new CacheConfigProvider(new ConfigCache(""), new EmbeddedConfigProvider());
        Assert.Equal((400, 7), (next.getConfig<LevelsConfig>().maxLevel, next.getPackVersion()));
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("{", 1)]
    [InlineData("[]", 1)]
    [InlineData("null", 1)]
    [InlineData("""{"status_code":2}""", 1)]
    [InlineData("""{"status_code":0,"data":{"packVersion":3}}""", 1)]
    [InlineData("""{"status_code":0,"data":{"packVersion":3,"configs":{"levels":9}}}""", 1)]
    [InlineData("""{"status_code":12,"data":{"packVersion":3,"configs":[{"name":"levels","version":1009}]}}""", 0)]
    public void aFailedLoadChangesNothingAndIsAnnounced(string text, int parsingErrors)
    {
        _cache.storePackVersion(5);
        var levels = _updater.getConfig<LevelsConfig>();
        var errors = 0;
        var loader = new ConfigLoader(_server, _server);
        loader.parsingError += _ => errors++;
        using var updater = new ConfigUpdater(loader, _cache, new EmbeddedConfigProvider(), _server, _socket, () => _announced++);
        updater.updateConfigs(() => _announced += 10);
        _server.reply(text);
        Assert.Equal((10, parsingErrors, 0), (_announced, errors, _cache.getPackVersion()));
        Assert.Same(levels, _updater.getConfig<LevelsConfig>());
        Assert.NotEmpty(_game.takeErrors());
    }

    [Fact]
    public void whatCannotBeReadIsAskedForAgain()
    {
        _socket.open();
        _server.reply(reply("""
            {"name":"levels","version":1009,"maxLevel":null},
            {"name":"liveM3","version":1003,"x":[1]},
            {"name":"../../x","version":1},
            {"version":1},
            {"name":"general","version":1009,"lifeRegenerateInterval":60}
            """));
        Assert.Equal((builtIn("levels"), 1009), (_updater.getConfigVersion("levels"), _updater.getConfigVersion("general")));
        Assert.Equal((0, 1003, 1009), (_cache.getConfigVersion("levels"), _cache.getConfigVersion("liveM3"), _cache.getConfigVersion("general")));
        Assert.Equal(2, Directory.GetFiles(_game.cacheFolder, "*.cache", SearchOption.AllDirectories).Length);
        Assert.Equal(1, _announced);

        _server.push("updateVersionMatching");
        _server.reply(reply("""{"name":"general","version":1009,"lifeRegenerateInterval":null}"""));
        Assert.Contains("60", _cache.loadFromCache("general"));
    }

    [Fact]
    public void oneCommaTooManyInAnyListLeavesTheGameWithWhatItHas()
    {
        var held = _updater.getConfigList().ToList();
        foreach (var name in FaultyConfigs.names)
            foreach (var text in FaultyConfigs.spoilOneByOne(name))
            {
                _socket.open();
                _server.reply(reply(text));
                Assert.Equal(0, _cache.getConfigVersion(name));
            }
        Assert.Equal(held, _updater.getConfigList());
        Assert.Contains(_game.takeErrors(), static error => error.Contains("shop version 9999: items[0] is empty"));
    }

    [Theory]
    [InlineData("""{"name":"rooms","version":9999,"rooms":[{"id":1,"assetId":11,"roomType":4},{"id":2}]}""",
        "rooms[1] needs an id and an assetId")]
    [InlineData("""{"name":"rooms","version":9999,"rooms":[{"id":1,"assetId":11,"roomType":4},{"id":1,"assetId":21}]}""",
        "there are 2 rooms 1")]
    [InlineData("""{"name":"levels","version":9999,"maxLevel":150,"specialLevelFrom":5005,"specialLevelTo":5001}""",
        "the special levels must go from")]
    [InlineData("""{"name":"levels","version":9999}""", "maxLevel must be at least 1")]
    [InlineData("""{"name":"localization","version":9999}""", "there are no strings")]
    [InlineData("""{"name":"shop","version":9999,"items":[{}]}""", "items[0] is empty, line 1")]
    [InlineData("""{"name":"shop","version":9999,"items":[{"storePurchaseId":"Crystals1"}]}""", "no rewardId")]
    [InlineData("""{"name":"offers","version":9999,"offersPool":[{"id":1,"rewardId":4}]}""", "no storePurchaseId")]
    [InlineData("""{"name":"offers","version":9999,"combos":[{"id":1,"leftId":1}]}""", "no rightId")]
    [InlineData("""{"name":"generatedRewards","version":9999,"rewards":[{"coins":5}]}""", "a reward has no id")]
    [InlineData("""{"name":"featureUnlock","version":9999,"newEvent":"ten","newEventStatus":true}""", "newEvent is neither a level")]
    [InlineData("""{"name":"embeddedAssets","version":9999,"assets":{"11":null}}""", "11 is empty, line 1")]
    public void whatWouldLockAPlayerInIsNamedAndNotKept(string text, string fault)
    {
        var held = _updater.getConfigList().ToList();
        _socket.open();
        _server.reply(reply(text));
        Assert.Equal(held, _updater.getConfigList());
        Assert.Contains(_game.takeErrors(), error => error.Contains(fault));
    }

    [Fact]
    public void loadsThatOverlapEndWithTheFirstReply()
    {
        _socket.open();
        _server.push("updateVersionMatching");
        _server.reply(reply("""{"name":"levels","version":1005,"maxLevel":5}"""));
        Assert.Equal(2, _announced);
        _server.reply(reply("""{"name":"levels","version":1006,"maxLevel":6}"""));
        Assert.Equal((2, 6), (_announced, _updater.getConfig<LevelsConfig>().maxLevel));

        _socket.open();
        _server.fail("SERVICE_UNAVAILABLE");
        Assert.Equal((3, 0), (_announced, _updater.getPackVersion()));
    }

    [Fact]
    public void anyReplyOverHttpCanBringConfigurations()
    {
        var web = new Answer(reply("""{"name":"levels","version":1005,"maxLevel":500}"""));
        Web.handler = web;
        var connection = DispatchProxy.Create<IConnectionChecker, Online>();
        using var sender = new CommandSenderWithConfig("https://game.example", connection, new ServerTimestampHolder(), _updater, _updater);
        var seen = new TaskCompletionSource<int>();
        var handler = new ResponseHandler();
        handler.registerHandler("setFCD", _ => seen.SetResult(_updater.getConfig<LevelsConfig>().maxLevel));
        sender.sendCommand(new SetFCDCommand("device", 4), handler);
        Assert.Equal(500, _game.run(seen.Task));
        Assert.Contains($$"""{"name":"levels","version":{{builtIn("levels")}}}""", web.request);
        Assert.Equal((1, 1005), (_announced, _cache.getConfigVersion("levels")));
    }

    private sealed class Answer(string text) : HttpMessageHandler
    {
        public string request = "";

        protected override HttpResponseMessage Send(HttpRequestMessage message, CancellationToken token)
        {
            using var reader = new StreamReader(message.Content!.ReadAsStream(token));
            request = reader.ReadToEnd();
            return new HttpResponseMessage { Content = new StringContent(text, System.Text.Encoding.UTF8, "application/json") };
        }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage message, CancellationToken token) =>
            Task.FromResult(Send(message, token));
    }

    /// <summary>A connection that is always there.</summary>
    public class Online : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
            targetMethod!.ReturnType == typeof(bool) ? true : null;
    }
}
