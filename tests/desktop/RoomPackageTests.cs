using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Packages;
using Velmora.Game.Rooms.Scene;
using Xunit;
using static Velmora.Tests.Desktop.Furnishing;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;


public sealed class RoomPackageTests : IDisposable
{
    private const int KITCHEN = 3;

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Theory]
    [InlineData("no package", "wrong asset format")]
    [InlineData("no room in it", "doesn't contain config")]
    public void aBrokenPackageCostsNothingAndCanBeLeftOrTriedAgain(string fault, string error) => play(_folder, async game =>
    {
        // What lies in the server's own folder goes before what was built.
        var served = Path.Combine(_folder, "content", "Files", "3", "31_" + kitchenVersion());
        AtomicFile.write(served, fault == "no package" ? [1, 2, 3] : ContentPackageFormat.write("Rooms/kitchen", []));
        var services = GameSession.getServiceLocator();
        var kitchen = services.getService<IPlayerPersistenceManager>().player.rooms.getRoomSaveByRoomId(KITCHEN);
        kitchen.openItems = new() { ["box_1"] = 0, ["asset_1"] = 2 };
        game.expectError(error);
        await enterBrokenRoom();
        await game.seconds(1);
        await game.tap("AssetLoadErrorPopup/Panel/Body/ButtonBlue");
        await game.shown("RoomSelectPopup");
        Assert.Equal(1, services.getService<IRoomManager>().currentRoomId);
        Assert.Equal(2, kitchen.openItems.Count);

        game.expectError(error);
        await enterBrokenRoom();
        File.Delete(served);
        await game.seconds(1);
        await game.tap("AssetLoadErrorPopup/Panel/Body/Button");
        await game.shown("Pick");
        Assert.Equal("walls_3", shown("asset_1"));

        async Task enterBrokenRoom()
        {
            services.getService<IRoomManager>().setCurrentRoomId(KITCHEN);
            services.getService<ISceneLoader>().loadScene(Scenes.RoomScene);
            await game.shown("AssetLoadErrorPopup");
        }

        static int kitchenVersion() => GameSession.getServiceLocator().getService<IConfigProvider>().getConfig<AssetsConfig>().getAsset(31)!.version;
    });
}
