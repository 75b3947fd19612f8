using SkiaSharp;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Images;
using Velmora.Game.Content.Packages;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Store;
using Velmora.Game.Net.Screens;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Xunit;

namespace Velmora.Tests.Game.Content.Images;

public sealed class ImageTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly string _network;

    public ImageTests()
    {
        _network = Directory.CreateDirectory(Path.Combine(_game.dataFolder, "network")).FullName;
        EnvironmentLinks.CDN = _network;
    }

    public void Dispose() => _game.Dispose();

    private string publish(string path, int width)
    {
        var file = Path.Combine(_network, "dev", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var texture = new Texture(width, 5);
        texture.pixels.Erase(SKColors.Red);
        File.WriteAllBytes(file, texture.toPng());
        return URLUtils.assembleUrl(path);
    }

    private string[] cached(string folder)
    {
        var path = Path.Combine(_game.cacheFolder, folder);
        return Directory.Exists(path) ? [.. Directory.GetFiles(path).Select(file => Path.GetFileName(file)).Order()] : [];
    }

    [Fact]
    public void aPictureIsFetchedOnceAndKeptInItsFolder()
    {
        var downloader = new ImageDownloader();
        int? load(string url, string name, bool clear = true) =>
            _game.run(downloader.downloadImageAsync(url, "Backgrounds/1", name, ImageEncodeFormat.JPEG, clear))?.width;

        Assert.Equal(7, load(publish("rooms/a.png", 7), "a.png"));
        File.Delete(Path.Combine(_network, "dev", "rooms", "a.png"));
        Assert.Equal(7, load("https://content.example/gone.png", "a.png"));
        var file = Path.Combine(_game.cacheFolder, "Backgrounds/1/a.png");
        Assert.Equal([0xFF, 0xD8], File.ReadAllBytes(file)[..2]);

        Assert.Equal(8, load(publish("rooms/b.png", 8), "b.png"));
        Assert.Equal(["b.png"], cached("Backgrounds/1"));
        Assert.Empty(_game.takeErrors());

        // What came in the wanted format isn't drawn anew.
        var published = Path.Combine(_network, "dev", "rooms", "b.png");
        File.AppendAllText(published, "trailer");
        Assert.Equal(
            8,
            _game.run(downloader.downloadImageAsync(URLUtils.assembleUrl("rooms/b.png"), "Icons", "b.png",
                ImageEncodeFormat.PNG, false))?.width);
        Assert.Equal(File.ReadAllBytes(published), File.ReadAllBytes(Path.Combine(_game.cacheFolder, "Icons/b.png")));

        // Nor is a JPEG or WebP that would only grow.
        using var picture = new Texture(9, 9);
        foreach (var format in (SKEncodedImageFormat[])[SKEncodedImageFormat.Jpeg, SKEncodedImageFormat.Webp])
        {
            File.WriteAllBytes(published, picture.pixels.Encode(format, 90).ToArray());
            Assert.Equal(9, _game.run(downloader.downloadImageAsync(URLUtils.assembleUrl("rooms/b.png"), "Icons", $"{format}.png",
                ImageEncodeFormat.PNG, false))?.width);
            Assert.Equal(File.ReadAllBytes(published), File.ReadAllBytes(Path.Combine(_game.cacheFolder, $"Icons/{format}.png")));
        }

        // A cut-off file is fetched anew instead of being shown for ever.
        file = Path.Combine(_game.cacheFolder, "Backgrounds/1/b.png");
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..20]);
        Assert.Equal(8, load(publish("rooms/b.png", 8), "b.png"));

        File.WriteAllText(Path.Combine(_network, "dev", "rooms", "c.png"), "no picture");
        Assert.Null(load(URLUtils.assembleUrl("rooms/c.png"), "c.png"));
        Assert.Null(load(URLUtils.assembleUrl("rooms/d.png"), "d.png"));
        Assert.Null(load(URLUtils.assembleUrl("../../settings.json"), "e.png"));
        Assert.Equal(8, load(publish("rooms/b.png", 8), "../outside.png"));
        Assert.Equal(["b.png"], cached("Backgrounds/1"));
        Assert.Empty(cached("Backgrounds"));
    }

    [Fact]
    public void savesIntoOneFolderDoNotDeleteEachOther()
    {
        var downloader = new ImageDownloader();
        var loads = Enumerable.Range(1, 8).Select(i =>
            downloader.downloadImageAsync(publish($"{i}.png", i), "one", $"{i}.png", ImageEncodeFormat.PNG, clearPath: true)).ToArray();
        _game.run(Task.WhenAll(loads));
        Assert.Equal(Enumerable.Range(1, 8), loads.Select(load => load.Result!.width));
        Assert.Single(cached("one"));
        Assert.Empty(_game.takeErrors());
    }

    [Fact]
    public void picturesOfTheShopAreFetchedAhead()
    {
        var configs = new ConfigProvider();
        configs.setConfig(new ShopConfig
        {
            name = "shop",
            items = [new ShopItem { graphics = "1.png" }, new ShopItem { graphics = "2.png" }, new ShopItem()],
        });
        configs.setConfig(
            new OffersConfig { name = "offers", icon = "1.png", combos = [new OffersConfig.OfferComboItem { header = "3.png" }] });
        publish("1.png", 1);
        publish("3.png", 3);
        var services = new ServiceLocator();
        services.registerService<IConfigProvider>(configs);
        var session = new SceneObject("session").add<Session>();
        new ImagePreloaderCompositionRoot(session).compose(services);
        _game.frames(30);
        Assert.Equal(2, cached("images").Length);
        Assert.Equal(3, _game.lines.Count(line => line.StartsWith("[ImageLoader] start loading")));
        services.unregisterService<IImagePreloader>();
        new ImagePreloaderCompositionRoot(session).compose(services);
        _game.frames(30);
        Assert.Equal(4, _game.lines.Count(line => line.StartsWith("[ImageLoader] start loading")));

        var loader = new ImageLoader(session, () => Path.Combine(_game.cacheFolder, "images"));
        Assert.True(loader.isCached(URLUtils.assembleUrl("1.png").Replace('/', '\\')));
        var errors = 0;
        loader.onError += _ => errors++;
        loader.load(URLUtils.assembleUrl("2.png"));
        _game.frames(5);
        Assert.Equal(1, errors);

        loader.load(URLUtils.assembleUrl("2.png"));
        session.sceneObject.destroy();
        _game.frames(5);
        Assert.Equal(1, errors);
    }

    [Fact]
    public void theLobbyShowsTheRoomsOwnPicture()
    {
        var services = new ServiceLocator();
        var rooms = new Rooms();
        var configs = new ConfigProvider();
        var packages = new AssetBundleProvider(new AssetBundleLoader(new AssetUrlProvider(configs), new ApplicationActions()));
        var metadata = new RoomsMetadataProvider(configs, null!, packages);
        services.registerService<IRoomsMetadataProvider>(metadata);
        var downloader = new RoomBackgroundImageDownloader(services);
        var waiting = downloader.loadCurrentRoomImageAsync();
        services.registerService<IImageDownloader>(new ImageDownloader());
        services.registerService<ILobbyImageProvider>(rooms);
        publish("lobby/3.png", 9);
        rooms.current = ("lobby/3.png", "roomID_3");
        Assert.Equal(9, _game.run(downloader.loadCurrentRoomImageAsync())!.width);
        Assert.Equal(["3.png"], cached("LobbyBackgrounds/roomID_3"));
        Assert.Null(_game.run(waiting));

        publish("lobby/4.png", 4);
        metadata.roomCompleted(3);
        _game.frames(10);
        Assert.Equal(["4.png"], cached("LobbyBackgrounds/roomID_4"));
        Assert.Empty(_game.takeErrors());
    }

    private sealed class Session : Component;

    private sealed class Rooms : ILobbyImageProvider
    {
        public (string, string) current = ("", "");

        public (string path, string folder) getCurrentRoomBackgroundLink() => current;

        public (string path, string folder) getNextRoomBackgroundLink() => ("lobby/4.png", "roomID_4");
    }
}
