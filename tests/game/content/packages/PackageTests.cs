using System.IO.Compression;
using System.Text;
using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Packages;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Screens;
using Xunit;

namespace Velmora.Tests.Game.Content.Packages;

public sealed class PackageTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Lifecycle _lifecycle = new();
    private readonly ConfigProvider _configs = new();
    private readonly string _network;
    private AssetBundleProvider _provider;

    public PackageTests()
    {
        _network = Directory.CreateDirectory(Path.Combine(_game.dataFolder, "network")).FullName;
        start();
        _provider = newProvider();
    }

    public void Dispose() => _game.Dispose();

    private void start()
    {
        EnvironmentLinks.CDN = _network;
        PackageFolders.builtIn = Directory.CreateDirectory(Path.Combine(_game.dataFolder, "builtIn")).FullName;
    }

    private AssetBundleProvider newProvider() => new(new AssetBundleLoader(new AssetUrlProvider(_configs), _lifecycle));

    private static byte[] pack(string name, string text) => ContentPackageFormat.write(name, new Dictionary<string, byte[]>
    {
        [name + "/room.json"] = Encoding.UTF8.GetBytes(text),
        [name + "/sofa.xml"] =
            Encoding.UTF8.GetBytes("""<object name="sofa"><SpriteRenderer sprite="NAME/sofa"/></object>""".Replace("NAME", name)),
        [name + "/sofa.png"] = new Texture(4, 3).toPng(),
    });

    private void publish(int id, int version, byte[] content)
    {
        Directory.CreateDirectory(Path.Combine(_network, "dev", "3"));
        File.WriteAllBytes(Path.Combine(_network, "dev", "3", $"{id}_{version}"), content);
    }

    private void list(string remote, string embedded)
    {
        _configs.setConfig(JsonMapper.read<AssetsConfig>($$"""{"name":"assets","assets":{{remote}}}"""));
        _configs.setConfig(JsonMapper.read<EmbeddedAssetsConfig>($$"""{"name":"embeddedAssets","assets":{{embedded}}}"""));
    }

    private string load(params int[] ids)
    {
        var end = new TaskCompletionSource<string>();
        var task = new LoadBundlesTask(ids);
        task.complete += packages => end.SetResult(string.Join(",", packages.Keys));
        task.error += end.SetResult;
        _provider.preloadBundles(task);
        return _game.run(end.Task);
    }

    private string text(int id)
    {
        Assert.Equal("5", load(id));
        return _provider.getBundle(id)!.loadText("room")!;
    }

    [Fact]
    public void aPackageBringsItsAssetsAndTakesThemAlong()
    {
        list("""{"5":{"v":1}}""", "{}");
        publish(5, 1, pack("Rooms/Parlour", "one"));
        Assert.Equal("5", load(5));
        var package = _provider.getBundle(5)!;
        // Its pictures take no memory until they are seen, also when it has just been fetched.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        if (OperatingSystem.IsLinux())
            Assert.Contains(Assert.Single(Directory.GetFiles(PackageFolders.cache!, "*", SearchOption.AllDirectories)), openFiles());
        Assert.Equal("one", package.loadText("room"));
        var sofa = package.load<SceneObject>("sofa")!;
        Assert.Equal((4, 3), (sofa.get<SpriteRenderer>()!.sprite!.width, sofa.get<SpriteRenderer>()!.sprite!.height));
        Assert.Equal((AssetStatuses.READY, true), (_provider.getAssetStatus(5), _provider.hasAsset(5)));

        _provider.unloadBundles([5], unloadAllLoadedObjects: true);
        Assert.Null(_provider.getBundle(5));
        Assert.Null(Resources.load<TextAsset>("Rooms/Parlour/room"));
        Assert.True(_provider.hasAsset(5));
        Assert.Empty(_game.takeErrors());
    }

    [Fact]
    public void theNewestCopyThatCanBeHadIsUsed()
    {
        list("""{"5":{"v":1}}""", """{"5":{"v":1}}""");
        File.WriteAllBytes(Path.Combine(PackageFolders.builtIn, "5"), pack("Rooms/Parlour", "built in"));
        Assert.Equal("built in", text(5));

        list("""{"5":{"v":2}}""", """{"5":{"v":1}}""");
        publish(5, 2, pack("Rooms/Parlour", "two"));
        Assert.Equal("two", text(5));
        Directory.Delete(_network, true);
        Assert.Equal("two", text(5));

        // Neither a missing nor a broken newer version takes the good one away.
        list("""{"5":{"v":3}}""", """{"5":{"v":1}}""");
        Assert.Equal("two", text(5));
        publish(5, 3, pack("Rooms/Parlour", "three")[..200]);
        Assert.Equal("two", text(5));
        Assert.Single(Directory.GetFiles(PackageFolders.cache!, "*", SearchOption.AllDirectories));

        publish(5, 3, pack("Rooms/Parlour", "three"));
        Assert.Equal("three", text(5));
        var cached = Assert.Single(Directory.GetFiles(PackageFolders.cache!, "*", SearchOption.AllDirectories));

        // The list of what was loaded outlives the game, and a damaged file is fetched again, also when only a picture's pixels are.
        _lifecycle.onPause();
        var whole = File.ReadAllBytes(cached);
        var hurt = whole.ToArray();
        hurt[hurt.AsSpan().IndexOf("IDAT"u8) + 8] ^= 1;
        foreach (var damage in new[] { "damaged"u8.ToArray(), hurt })
        {
            File.WriteAllBytes(cached, damage);
            _game.restart();
            start();
            _provider = newProvider();
            Assert.True(_provider.hasAsset(5));
            Assert.Equal("three", text(5));
            Assert.Equal(whole, File.ReadAllBytes(cached));
        }

        // What had another name before leaves nothing behind.
        list("""{"5":{"v":4}}""", """{"5":{"v":1}}""");
        publish(5, 4, pack("Rooms/Salon", "four"));
        Assert.Equal("four", text(5));
        Assert.Single(Directory.GetFiles(PackageFolders.cache!, "*", SearchOption.AllDirectories));
    }

    /// <summary>Older games kept a copy of each room that was entered, of which one has 20 MB.</summary>
    [Fact]
    public void whatTheGameBringsIsReadWhereItLiesAndItsCopiesGo()
    {
        ShippedFiles.folder = Path.Combine(_game.dataFolder, "shipped");
        list("""{"5":{"v":1},"6":{"v":1},"7":{"v":2},"8":{"v":2}}""", "{}");
        foreach (var (id, room) in new[] { (5, "Parlour"), (6, "Kitchen"), (7, "Attic") })
        {
            publish(id, id == 7 ? 2 : 1, pack("Rooms/" + room, "fetched"));
            Assert.Equal($"{id}", load(id));
        }
        Assert.Equal(3, cached().Length);
        AtomicFile.write(Path.Combine(ShippedFiles.folder, "3", "5_1"), pack("Rooms/Parlour", "shipped"));
        AtomicFile.write(Path.Combine(ShippedFiles.folder, "3", "6_1"), [1, 2, 3]);
        AtomicFile.write(Path.Combine(ShippedFiles.folder, "3", "7_1"), pack("Rooms/Attic", "older"));
        AtomicFile.write(Path.Combine(ShippedFiles.folder, "3", "8_1"), pack("Rooms/Porch", "older"));
        string[] pictures = [Path.Combine(_game.cacheFolder, "images", "A1"), Path.Combine(_game.cacheFolder, "images", "B2")];
        AtomicFile.write(Path.Combine(ShippedFiles.folder, "rooms", "parlour.png"), [1, 2]);
        AtomicFile.write(pictures[0], [1, 2]);
        AtomicFile.write(pictures[1], [1, 3]);
        Directory.Delete(_network, true);

        _lifecycle.onPause();
        _game.restart();
        start();
        ShippedFiles.folder = Path.Combine(_game.dataFolder, "shipped");
        _provider = newProvider();
        Assert.Equal("7", load(7));
        _game.frames(5);
        Assert.DoesNotContain(cached(), static file => file.Contains("Parlour"));
        Assert.Equal(("shipped", "fetched"), (text(5), _provider.getBundle(7)!.loadText("room")));
        // Of what is damaged the copy is still there.
        Assert.Equal("6", load(6));
        Assert.Equal(2, cached().Length);
        Assert.Equal([false, true], pictures.Select(File.Exists));
        // A server has a newer one than the game, and doesn't answer.
        Assert.Equal("8", load(8));
        Assert.Equal("older", _provider.getBundle(8)!.loadText("room"));

        static string[] cached() => Directory.GetFiles(PackageFolders.cache!, "*", SearchOption.AllDirectories);
    }

    [Theory]
    [InlineData("https://content.example/dev/3/5_1", true)]
    [InlineData("https://content.example/dev/3/5_2", false)]
    [InlineData("https://content.example/live/3/5_1", false)]
    [InlineData("https://elsewhere.example/dev/3/5_1", false)]
    [InlineData("https://content.example/dev/../secret", false)]
    [InlineData("https://content.example/dev/3/../../secret", false)]
    [InlineData("https://content.example/dev/3/..\\..\\secret", false)]
    [InlineData("https://content.example/dev//SECRET", false)]
    [InlineData("https://content.example/dev/SECRET", false)]
    [InlineData("https://content.example/dev/3", false)]
    [InlineData("https://content.example/dev/", false)]
    [InlineData("", false)]
    public void noAddressLeadsOutOfWhatTheGameBrings(string address, bool isFound)
    {
        EnvironmentLinks.CDN = "https://content.example";
        ShippedFiles.folder = Path.Combine(_game.dataFolder, "shipped");
        var file = Path.Combine(ShippedFiles.folder, "3", "5_1");
        var secret = Path.Combine(_game.dataFolder, "secret");
        AtomicFile.write(file, [1]);
        AtomicFile.write(secret, [1]);
        Assert.Equal(isFound ? file : null, ShippedFiles.find(address.Replace("SECRET", secret)));
    }

    [Fact]
    public void aNewerCopyThatCannotBeStoredLeavesTheOlderOne()
    {
        list("""{"5":{"v":1}}""", "{}");
        publish(5, 1, pack("Rooms/Parlour", "one"));
        Assert.Equal("one", text(5));
        list("""{"5":{"v":2}}""", "{}");
        publish(5, 2, pack("Rooms/Parlour", "two"));
        var file = PackageCache.keyOf(new AssetUrlProvider(_configs).getUrl(5)) + ".package";
        Directory.CreateDirectory(Path.Combine(PackageFolders.cache!, "Rooms+Parlour", file));
        Assert.Equal("two", text(5));
        Assert.Contains(_game.takeErrors(), static error => error.Contains("can't store"));

        Directory.Delete(_network, true);
        Assert.Equal("one", text(5));
    }

    [Fact]
    public void aFolderThatIsNamedFromTheWorkingOneKeepsItsPackages()
    {
        var cache = new PackageCache(Path.GetRelativePath(Environment.CurrentDirectory, Path.Combine(_game.cacheFolder, "near")));
        _game.run(cache.store("Rooms/Parlour", "old", [1]));
        _game.run(cache.store("Rooms/Parlour", "new", [2]));
        cache.keepOnly("Rooms/Parlour", cache.find("new"));
        Assert.Equal([2], File.ReadAllBytes(cache.find("new")!));
        Assert.Null(cache.find("old"));
    }

    [Fact]
    public void whatIsMissingEndsTheTaskOnce()
    {
        list("""{"5":{"v":1},"6":{"v":1},"7":{"v":1}}""", "{}");
        publish(6, 1, pack("Rooms/Kitchen", "kitchen"));
        Assert.StartsWith("[AssetBundleLoader] HTTP/1.1 404", load(5, 6));
        Assert.Equal(AssetStatuses.UNAVAILABLE, _provider.getAssetStatus(6));
        Assert.StartsWith("[AssetBundleLoader] ", load(99));

        publish(5, 1, Encoding.UTF8.GetBytes("no package"));
        Assert.Equal("[AssetBundleLoader] Unknown error", load(5, 6));
        Assert.Equal((AssetStatuses.UNAVAILABLE, AssetStatuses.READY), (_provider.getAssetStatus(5), _provider.getAssetStatus(6)));
    }

    [Fact]
    public void addressesFollowTheVersions()
    {
        EnvironmentLinks.CDN = "https://content.example";
        var addresses = new AssetUrlProvider(_configs);
        list("""{"1":{"v":5},"2":{"v":6},"3":{"v":1}}""", """{"1":{"v":5},"2":{"v":5},"4":{"v":1}}""");
        Assert.Equal(
            [Path.Combine(PackageFolders.builtIn, "1"), "https://content.example/dev/3/2_6", "https://content.example/dev/3/3_1",
                Path.Combine(PackageFolders.builtIn, "4"), ""],
            new[] { 1, 2, 3, 4, 5 }.Select(addresses.getUrl));
    }

    [Theory]
    [InlineData("Rooms/Parlour/../../Popups/Shop.xml")]
    [InlineData("../evil.xml")]
    [InlineData("/etc/evil.xml")]
    [InlineData("Popups/Shop.xml")]
    [InlineData("Rooms/ParlourEvil/a.xml")]
    [InlineData("Rooms/Parlour/a.dll")]
    [InlineData("Rooms/Parlour/.hidden.xml")]
    [InlineData("Rooms/Parlour/a\\..\\b.xml")]
    [InlineData("Rooms/Parlour/ROOM.json")]
    public void filesThatDoNotBelongAreRefused(string path)
    {
        using var stream = new MemoryStream(pack("Rooms/Parlour", "x").ToArray());
        using var copy = new MemoryStream();
        stream.CopyTo(copy);
        using (var archive = new ZipArchive(copy, ZipArchiveMode.Update, true))
            archive.CreateEntry(path);
        Assert.Throws<InvalidDataException>(() => ContentPackageFormat.read(copy.ToArray()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aDamagedPackageIsRefusedUnlessAllInItIsWhole(bool liesInAFile)
    {
        var room = string.Join(' ', Enumerable.Range(0, 200));
        var whole = pack("Rooms/Parlour", room);
        var picture = new Texture(4, 3).toPng();
        var file = Path.Combine(_game.dataFolder, "damaged.package");
        var chance = new Random(3);
        for (var i = 0; i < 3000; i++)
        {
            var bytes = whole[..(chance.Next(3) == 0 ? chance.Next(whole.Length) : whole.Length)];
            for (var hits = chance.Next(1, 6); hits > 0 && bytes.Length > 0; hits--)
                bytes[chance.Next(bytes.Length)] = (byte)chance.Next(256);
            if (liesInAFile)
                File.WriteAllBytes(file, bytes);
            try
            {
                var package = liesInAFile ? ContentPackageFormat.read(file) : ContentPackageFormat.read(bytes);
                Assert.Equal("Rooms/Parlour", package.name);
                Assert.True(isWhole(package, "room", ".json", Encoding.UTF8.GetBytes(room)) && isWhole(package, "sofa", ".png", picture));
            }
            catch (InvalidDataException)
            {
            }
        }

        // What is no longer found by its name can't be mistaken for it.
        static bool isWhole(ContentPackage package, string path, string extension, byte[] content)
        {
            using var stream = package.open("Rooms/Parlour/" + path, extension);
            return stream == null || stream is MemoryStream memory && memory.ToArray().AsSpan().SequenceEqual(content);
        }
    }

    [Fact]
    public void aFileThatIsFoundDamagedIsClosedBeforeItIsReplaced()
    {
        // Windows replaces no file that is open.
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux tells which files are open.");
        var file = Path.Combine(_game.dataFolder, "damaged.package");
        var whole = pack("Rooms/Parlour", "one");
        File.WriteAllBytes(file, whole);
        var package = ContentPackageFormat.read(file);
        Assert.Contains(file, openFiles());
        // What replaces it in an update may be deleted under the game, and its pictures are still there.
        File.Delete(file);
        Assert.NotNull(package.open("Rooms/Parlour/sofa", ".png"));

        var hurt = whole.ToArray();
        hurt[hurt.AsSpan().IndexOf("IDAT"u8) + 8] ^= 1;
        foreach (var damage in new[] { "damaged"u8.ToArray(), whole[..200], hurt })
        {
            File.WriteAllBytes(file, damage);
            Assert.Throws<InvalidDataException>(() => ContentPackageFormat.read(file));
            Assert.DoesNotContain(file, openFiles());
        }
    }

    private static IEnumerable<string?> openFiles() => Directory.GetFiles("/proc/self/fd").Select(static x => new FileInfo(x).LinkTarget);

    private sealed class Lifecycle : Velmora.Game.App.Session.IApplicationActions
    {
        public Action onStart { get; set; } = delegate { };

        public Action onPause { get; set; } = delegate { };

        public Action onResume { get; set; } = delegate { };

        public Action<float> onUpdate { get; set; } = delegate { };

        public event Action<float> onFixedUpdate
        {
            add { }
            remove { }
        }
    }
}
