using Velmora.Engine;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.App.Startup;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Popups;
using Xunit;

namespace Velmora.Tests.Game.App.Startup;

public sealed class TargetFrameRateTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void onlyAStillPopupHalvesTheRateUntilItGoes()
    {
        GameSession.enableUnitTests();
        var root = new SceneObject("Popups", active: false);
        new SceneObject("Error", root.transform, false).add<ErrorPopup>();
        new SceneObject("Shop", root.transform, false).add<ShopPopup>();
        var popups = root.add<SimplePopupManager>();
        root.setActive(true);
        var services = GameSession.getServiceLocator();
        services.registerService<ISceneLoader>(GameSession.Instance!.sceneObject.add<SceneLoader>());
        services.createWithInjection<TargetFrameRateManager>();

        var popup = popups.showPopup<ErrorPopup>()!;
        Assert.Equal(60, _world.clock.targetFrameRate);
        popup.appearanceComplete();
        Assert.Equal(30, _world.clock.targetFrameRate);
        popup.onCloseClicked();
        Assert.Equal(60, _world.clock.targetFrameRate);

        popups.showPopup<ShopPopup>()!.appearanceComplete();
        Assert.Equal(60, _world.clock.targetFrameRate);
    }
}
