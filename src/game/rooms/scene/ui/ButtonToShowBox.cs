using Velmora.Game.Core.Sound;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>The button that buys the next box. The interface shows and hides it through its place.</summary>
public sealed class ButtonToShowBox : BottomBtn
{
    [Field] private RoomBoxPriceIcon _priceIcon = null!;
    [Field] private Button showBoxButton = null!;

    private RoomSceneManager? _sceneManager;

    public bool isBtnSeen { get; private set; } = true;

    public void clicked()
    {
        if (_sceneManager is not { isRoomInited: true })
            return;
        if (_sceneManager.roomDataManager.areAllItemsOpened())
        {
            RoomServices.pulse("roomComplete");
            return;
        }
        if (World.current.find<PaletteButton>() is { Status: true } palette)
        {
            palette.tryToChangeMode();
            palette.canChangeMode = false;
        }
        if (_sceneManager.getBox() is { } box)
            box.tryToBuy();
        else
            _sceneManager.itemBoughtHandle();
        setBoxButtonStatus();
        SoundManager.play(UISoundKeys.SELECT);
    }

    public void ClickOnShowBoxButton() => showBoxButton.click.invoke();

    public void stopIconAnimation() => _priceIcon.stopAnimation();

    public void showBtn() => isBtnSeen = true;

    public void hideBtn() => isBtnSeen = false;

    public override void show()
    {
    }

    public override void hide()
    {
    }

    public override void introduce()
    {
        base.introduce();
        introduceParent();
    }

    protected override void onFirstFrame()
    {
        _sceneManager = RoomSceneManager.findInstance();
        if (_sceneManager == null)
            return;
        _sceneManager.onPurchaseSucceed += static () => RoomServices.roomUI?.boxArrow = false;
        _sceneManager.roomDataManager.currentItemChanged += onCurrentItemChanged;
        _sceneManager.roomComplete += onRoomComplete;
        _sceneManager.roomInited += onRoomReady;
        if (_sceneManager.isRoomInited)
            onRoomReady();
    }

    /// <summary>With no parcel on offer, the room waits for its keepsake.</summary>
    private void onRoomReady()
    {
        _priceIcon.setSpecialState();
        _sceneManager!.getBox()?.setPricePanelState();
        setBoxButtonStatus();
    }

    private void onCurrentItemChanged()
    {
        if (_sceneManager!.getBox() is { } box)
        {
            box.setPricePanelState();
        }
        else if (_sceneManager.roomDataManager.currentConfig is { isSpecial: true })
        {
            _priceIcon.setSpecialState();
            _priceIcon.playAnimation();
        }
    }

    private void onRoomComplete()
    {
        stopIconAnimation();
        setBoxButtonStatus();
    }

    private void setBoxButtonStatus() => BoxButtonAppearanceController.update(_sceneManager!);
}
