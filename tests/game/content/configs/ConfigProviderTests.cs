using System.Text;
using Newtonsoft.Json;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Binary;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Match3.Fill.Budget;
using Xunit;

namespace Velmora.Tests.Game.Content.Configs;

public sealed class ConfigProviderTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void recordsAreFoundByTypeAndKeepTheirPlace()
    {
        var provider = new ConfigProvider();
        provider.setConfig(new RewardsConfig { name = "generatedRewards", version = 1 });
        provider.setConfig(new ShopConfig { name = "shop", version = 1 });
        provider.setConfig(new LevelsRtbaConfig { name = ConfigNames.LEVELS_RTBA_CONFIG });
        provider.setConfig(new RewardsConfig { name = "generatedRewards", version = 2 });
        Assert.Equal(2, provider.getConfig<RewardsConfig>().version);
        Assert.Equal(["generatedRewards", "shop", ConfigNames.LEVELS_RTBA_CONFIG], provider.getConfigList().Select(config => config.name));

        Assert.Equal("[ConfigNames] unknown config class :LevelsRtbaConfig . Please register it in configNames dictionary",
            Assert.Throws<KeyNotFoundException>(() => provider.getConfig<LevelsRtbaConfig>()).Message);
        Assert.Equal("The requested config [rtba] is not present",
            Assert.Throws<KeyNotFoundException>(() => provider.getConfigVersion("rtba")).Message);
    }

    [Fact]
    public void thoseThatCanBeAskedForAreNamedInTheirOrder() => Assert.Equal(
        ["shop", "generatedRewards", "rtba", "levels", "economy", "initialInventory", "rooms", "tutorial", "assets", "groups", "groupQuests",
            "embeddedAssets", "localization", "generator", "general", "featureUnlock", "piggyBank", "earlyBird", "cohorts", "offers",
            "prelevelTutorial", "boosterBonus", "oneShotLevels", "bonusLevels", "wellDone", "levelsComplete"], ConfigNames.getConfigNames());

    [Theory]
    [InlineData("""{"name":"liveM3"}""", 1)]
    [InlineData("""{"name":null}""", 1)]
    [InlineData("""{"version":1}""", 0)]
    public void whatIsNoKnownConfigurationGivesNone(string text, int errors)
    {
        Assert.Null(ConfigConverter.readConfig(text));
        Assert.Equal(errors, _game.takeErrors().Length);
    }

    [Fact]
    public void aRecordSurvivesWritingAndReading()
    {
        var rewards = new EmbeddedConfigProvider().getConfig<RewardsConfig>();
        var again = Assert.IsType<RewardsConfig>(ConfigConverter.readConfig(JsonMapper.write(rewards)));
        Assert.Equal(rewards.rewards.Count, again.rewards.Count);
    }

    [Fact]
    public void onlyANewerCachedCopyIsUsed()
    {
        var cache = new ConfigCache("");
        var builtIn = new EmbeddedConfigProvider();
        cache.storeToCache("levels", 99, """{"name":"levels","version":99,"maxLevel":777}""");
        cache.storeToCache("economy", builtIn.getConfigVersion("economy"),
            $$"""{"name":"economy","version":{{builtIn.getConfigVersion("economy")}},"livesBooster":777}""");
        cache.storeToCache("shop", 99, """{"name":"shop","version":99,"items":[{"rewardId":null}]}""");
        cache.storeToCache("rtba", 99, """{"name":"shop","version":99}""");
        cache.storeToCache("cohorts", 99, """{"name":"cohorts","version":99}""");

        using var provider = new CacheConfigProvider(cache, builtIn);
        Assert.Equal(777, provider.getConfig<LevelsConfig>().maxLevel);
        Assert.Same(builtIn.getConfig<EconomyConfig>(), provider.getConfig<EconomyConfig>());
        Assert.Same(builtIn.getConfig<ShopConfig>(), provider.getConfig<ShopConfig>());
        Assert.Same(builtIn.getConfig<RtbaConfig>(), provider.getConfig<RtbaConfig>());
        Assert.Equal(ConfigNames.builtIn.Count, provider.getConfigList().Count());
        Assert.Equal(2, _game.takeErrors().Length);
        Assert.False(CacheConfigProvider.isConfigEmbedded("levels", cache, builtIn, out var version) || version != 99);
        Assert.True(CacheConfigProvider.isConfigEmbedded("economy", cache, builtIn, out version)
            && version == builtIn.getConfigVersion("economy"));

        cache.storeToCache("general", 55, "{}");
        Assert.Equal(55, provider.getConfigVersion("general"));
    }

    /// <summary>Thousands of damaged texts and files: each is read or refused, and the game keeps a usable copy.</summary>
    [Fact]
    public void damagedConfigurationsAreRefusedAndNeverBreakTheGame()
    {
        var chance = new Random(20);
        var texts = ConfigNames.builtIn.Select(name => BuiltInContent.readText("Data/Configs/" + name)!).ToArray();
        for (var i = 0; i < 4000; i++)
        {
            var text = damage(texts[i % texts.Length], chance);
            try
            {
                ConfigConverter.readConfig(text);
            }
            catch (JsonException)
            {
            }
        }
        _game.takeErrors();

        var builtIn = new EmbeddedConfigProvider();
        var folder = Directory.CreateDirectory(Path.Combine(_game.cacheFolder, "Configs")).FullName;
        for (var i = 0; i < 40; i++)
        {
            foreach (var name in ConfigNames.builtIn)
            {
                var bytes = BinaryText.toBytes(damage(BuiltInContent.readText("Data/Configs/" + name)!, chance));
                bytes[chance.Next(Math.Min(40, bytes.Length))] ^= (byte)chance.Next(4);
                File.WriteAllBytes(Path.Combine(folder, name + "_9.cache"), bytes[..chance.Next(bytes.Length / 2, bytes.Length + 1)]);
            }
            using var provider = new CacheConfigProvider(new ConfigCache(""), builtIn);
            Assert.Equal(ConfigNames.builtIn, provider.getConfigList().Select(config => config.name));
        }
    }

    private static string damage(string text, Random chance)
    {
        string[] scraps = ["null", "{", "}", "[", "]", "\"", ",", ":", "-1", "1e999", "99999999999999999999", "true",
            "\"\\u0000\"", "/*", "{\"name\":"];
        var damaged = new StringBuilder(text);
        for (var hits = chance.Next(1, 4); hits > 0 && damaged.Length > 0; hits--)
        {
            var at = chance.Next(damaged.Length);
            switch (chance.Next(4))
            {
                case 0:
                    damaged[at] = (char)chance.Next(32, 127);
                    break;
                case 1:
                    damaged.Insert(at, scraps[chance.Next(scraps.Length)]);
                    break;
                case 2:
                    damaged.Remove(at, Math.Min(chance.Next(1, 30), damaged.Length - at));
                    break;
                default:
                    damaged.Length = Math.Max(1, at);
                    break;
            }
        }
        return damaged.ToString();
    }
}
