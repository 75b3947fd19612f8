using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Store;

/// <summary>The shop. Without a store it stands empty, and can still be left.</summary>
public sealed class ShopPopup : UnclosablePopup, IAnimatedPopup
{
    [Field] private SceneObject? _spinner;

    private double _openedAt;
    private bool _hasAppeared;

    private static ShopContext? context => GameSession.getModel()?.getContext<ShopContext>(ShopContext.NAME);

    /// <summary>Turns while the store is not ready.</summary>
    public void showSpinner() => _spinner?.setActive(true);

    public void hideSpinner()
    {
        _spinner?.setActive(false);
        bringGoods();
    }

    public override void setContentData() => showFakeWalletBar(this);

    public override void appearanceComplete()
    {
        _hasAppeared = true;
        bringGoods();
        base.appearanceComplete();
    }

    /// <summary>For a player who came for coins: a shelf of all that brings them, and how many they have.</summary>
    public void turnToCoins()
    {
        if (context?.turnToCoins() == true)
            World.current.find<TopWalletPanel>()?.setCoinsInCorner(true);
    }

    /// <summary>The cards leave first, where there are any.</summary>
    public void onLeaveClicked()
    {
        if (context == null)
            onCloseClicked();
        else
            Model.instance.runCommand(ShopContext.NAME + ".closeCommand");
    }

    protected override void onEnabled()
    {
        _openedAt = World.current.clock.realTime;
        World.current.find<TopWalletPanel>()?.setCrystalsInCorner(true);
        base.onEnabled();
    }

    protected override void onDisabled()
    {
        _hasAppeared = false;
        var wallet = World.current.find<TopWalletPanel>();
        wallet?.setCrystalsInCorner(false);
        wallet?.setCoinsInCorner(false);
        context?.onShopGone();
        if (GameSession.findService<ISceneLoader>() is { } scenes)
            GameSession.Instance?.InvokeTrackingEvent(Tracking.Tracking.SHOP_VISITED,
                new VisitShopEventData(scenes.currentScene.ToString(),
                    (int)(World.current.clock.realTime - _openedAt)));
        base.onDisabled();
    }

    private void bringGoods()
    {
        if (_hasAppeared && !isHidingNow && context != null)
            Model.instance.runCommand(ShopContext.NAME + ".shopAppeared");
    }
}
