using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Images;
using Velmora.Game.Level.Background;
using Velmora.Game.Match3.View.Background;
using Velmora.Game.Rooms.Scene.Data;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class LevelBackgroundTests
{
    [Fact]
    public void aRoomsPictureIsFetchedUntilItComesAndThenKept() => play(null, async game =>
    {
        var services = GameSession.getServiceLocator();
        var configs = services.getService<IConfigProvider>();
        var images = new Images();
        services.unregisterService(services.getService<IGameSceneBackgroundImageDownloader>());
        services.registerService<IGameSceneBackgroundImageDownloader>(new GameSceneBackgroundImageDownloader(configs, images));
        var room = configs.getConfig<RoomsConfig>().getRoom(services.getService<IRoomsProgression>().getCurrentRoomId())!;
        room.levelBG = "";
        await enterLevel(game);
        var setter = game.find<GameSceneBackgroundSetter>();
        var image = setter.get<Image>()!;
        var builtIn = image.sprite;
        Assert.Empty(images.files);

        room.levelBG = "rooms/one.jpg";
        await setter.setBackgroundAsync();
        Assert.Same(builtIn, image.sprite);

        var first = images.next = new Texture(8, 4);
        await setter.setBackgroundAsync();
        await setter.setBackgroundAsync();
        Assert.Equal((8, 2f, 2), (image.sprite!.width, setter.get<AspectFitter>()!.ratio, images.files.Count));
        Assert.Matches("^GameSceneBG/[0-9a-f]{64}$", images.files[0]);

        room.levelBG = "rooms/two.jpg";
        images.next = new Texture(6, 4);
        await setter.setBackgroundAsync();
        Assert.Equal(6, image.sprite!.width);
        Assert.True(first.isDestroyed);
        Assert.NotEqual(images.files[0], images.files[2]);
    });

    private sealed class Images : IImageDownloader
    {
        public readonly List<string> files = [];
        public Texture? next;

        public Task<Texture?> downloadImageAsync(
            string url, string localPathToFolder, string fileName, ImageEncodeFormat encodeFormat, bool clearPath)
        {
            files.Add(localPathToFolder + "/" + fileName);
            return Task.FromResult(next);
        }
    }
}
