using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Binary;
using Xunit;

namespace Velmora.Tests.Game.Content.Configs;

public sealed class ConfigCacheTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    private string[] files(ConfigCache cache) =>
        [.. Directory.GetFiles(cache.cachePath).Select(file => Path.GetFileName(file)).Order()];

    [Fact]
    public void textsComeBackByNameAndVersion()
    {
        var cache = new ConfigCache("TestConfigs");
        cache.storeToCache("testConfigName", 1, "test object");
        cache.storeToCache("testConfigName2", 3, "другой");
        Assert.Equal((1, "test object"), (cache.getConfigVersion("testConfigName"), cache.loadFromCache("testConfigName")));

        var next = new ConfigCache("TestConfigs");
        Assert.Equal((3, "другой"), (next.getConfigVersion("testConfigName2"), next.loadFromCache("testConfigName2")));
        Assert.Equal(0, next.getConfigVersion("testConfig"));
        Assert.Empty(_game.errors);
        Assert.Equal("", next.loadFromCache("testConfig"));
        Assert.Equal(["[ConfigCache] config [testConfig] doesn't exist"], _game.errors);
    }

    [Fact]
    public void aNewVersionTakesThePlaceOfTheOldOne()
    {
        var cache = new ConfigCache("");
        cache.storeToCache("shop", 5, "five");
        cache.storeToCache("shop", 4, "four");
        cache.storeToCache("shop", 4, "four again");
        Assert.Equal(["shop_4.cache"], files(cache));
        Assert.Equal("four again", cache.loadFromCache("shop"));
    }

    [Fact]
    public void aVersionThatCannotBeWrittenLeavesTheOldOneInUse()
    {
        var cache = new ConfigCache("");
        var stored = 0;
        var failures = 0;
        cache.storeToCache("shop", 1, "one");
        cache.onConfigStored += (_, _) => stored++;
        cache.onError += _ => failures++;
        Directory.CreateDirectory(Path.Combine(cache.cachePath, "shop_2.cache"));
        cache.storeToCache("shop", 2, "two");

        Assert.Equal((0, 1), (stored, failures));
        Assert.Equal((1, "one"), (cache.getConfigVersion("shop"), cache.loadFromCache("shop")));
        Assert.DoesNotContain(files(cache), file => file.EndsWith(".new"));
    }

    [Theory]
    [InlineData("../../shop")]
    [InlineData("/tmp/shop")]
    [InlineData("shop_9")]
    [InlineData("shop.cache")]
    [InlineData("")]
    [InlineData("магазин")]
    public void namesThatCouldLeadElsewhereAreRefused(string name)
    {
        var cache = new ConfigCache("");
        cache.storeToCache(name, 1, "x");
        Assert.Single(_game.errors);
        Assert.Equal(0, cache.getConfigVersion(name));
        Assert.Empty(Directory.GetFiles(_game.cacheFolder, "*", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData("12", 12)]
    [InlineData("", 0)]
    [InlineData("{\"v\":3}", 0)]
    public void thePackVersionIsPlainDigits(string content, int expected)
    {
        Directory.CreateDirectory(Path.Combine(_game.cacheFolder, "Configs"));
        var path = Path.Combine(_game.cacheFolder, "Configs", "packVersion.json");
        File.WriteAllText(path, content);
        var cache = new ConfigCache("");
        Assert.Equal(expected, cache.getPackVersion());
        cache.storePackVersion(345);
        Assert.Equal(345, cache.getPackVersion());
        Assert.Equal("345", File.ReadAllText(path));
    }

    [Fact]
    public void leftoversOfAnInterruptedWriteAreClearedAway()
    {
        var folder = Directory.CreateDirectory(Path.Combine(_game.cacheFolder, "Configs")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "shop_7.cache"), BinaryText.toBytes("old"));
        File.SetLastWriteTimeUtc(Path.Combine(folder, "shop_7.cache"), DateTime.UtcNow.AddHours(-1));
        File.WriteAllBytes(Path.Combine(folder, "shop_6.cache"), BinaryText.toBytes("new"));
        var cache = new ConfigCache("");
        Assert.Equal("new", cache.loadFromCache("shop"));
        Assert.Equal(["shop_6.cache"], files(cache));
        Assert.Single(_game.errors);
    }
}
