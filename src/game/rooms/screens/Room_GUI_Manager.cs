using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui;
using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens;

/// <summary>Shows and hides what stands around the room.</summary>
public sealed class Room_GUI_Manager : Component
{
    private const float DELAY_OF_WALLET = 0.5f;

    private static readonly Color kDisabledPaletteColor = new(0.4f, 0.36f, 0.3f);
    private static readonly Color kEnabledPaletteColor = Color.white;

    [Field] private TopWalletPanel _topPanel = null!;
    [Field] private SceneObject? _packageItems_panel;
    [Field] private RoomItems_BoxPackagePanel? _boxPackageItems_Panel;
    [Field] private PaletteButton? _paletteButton;

    private bool _isOpenBoxMode;
    private bool _isHidden;

    public event Action? changeZoom;

    private static SceneUIContext? hud => RoomScreens.sceneUI;

    /// <summary>Lets the wallet bar be tapped, and brings it in a moment later, or makes it deaf.</summary>
    public void setEnable(bool status)
    {
        _topPanel.setEnableStatus(status);
        if (status)
            run(showWallet());
    }

    public void showFakeTopPanel(TopPanelState state) => _topPanel.showFakeElements(state);

    public void hideFakeTopPanel() => _topPanel.hideFakeMeters();

    public void takeWalletBack() => _topPanel.switchToNormalState();

    public void changeZoomStatus() => changeZoom?.Invoke();

    public void changeStatusOfBlueprintCloseButton(bool status) => hud?.showHideBlueprintCloseButton(status);

    /// <param name="status">Whether it is shown.</param>
    /// <param name="needHidePallete">False leaves the palette and the credits for it, with which the player changes the furniture.</param>
    public void showHideAllUI(bool status, bool needHidePallete)
    {
        // Whatever has come and gone meanwhile, a player who is changing furniture goes on with that.
        if (status && _paletteButton is { Status: true })
        {
            showHideAllUI(false, false);
            showPalleteButton();
            return;
        }
        endWholeView();
        _isHidden = !status;
        _topPanel.setActiveStatus(status, needHidePallete);
        if (status)
            hud?.showButtons();
        else if (needHidePallete)
            hud?.hideButtons();
        else
            hud?.enterCustomizeMode();
        showPackagePanels(status);
        if (status && isTrue(RoomSceneEvents.IS_ROOM_CONFIG_READY))
            setPaletteUsable(isTrue(RoomSceneEvents.IS_ALL_ITEMS_OPENED) || isTrue(RoomSceneEvents.IS_ANY_CUSTOMIZABLE_ITEM_OPENED));
    }

    public RoomItems_BoxPackagePanel? getPackagePanel() => _boxPackageItems_Panel;

    public void showOnlyPackageItems() => showPackagePanels(true);

    public void setOpenBoxMode()
    {
        _isOpenBoxMode = true;
        setCustomizeItemMode();
    }

    public void setCustomizeItemMode()
    {
        endWholeView();
        hud?.hideButtons();
        _topPanel.setActiveStatus(false, true);
        _packageItems_panel?.setActive(false);
    }

    public void showPalleteButton()
    {
        hud?.showHidePaletteButton(true);
        hud?.showFakeAnimationCreditsButton();
    }

    /// <summary>The buttons' values outlive the scene, which was left with them hidden behind a popup.</summary>
    protected override void onCreated() => hud?.showButtons();

    private static bool isTrue(string question) => GameSession.findService<IEventManager>()?.getValue(question) is true;

    /// <summary>A popup or a level can come while the player looks at the whole room, whose way back is hidden with the rest.</summary>
    private void endWholeView()
    {
        if (hud is { showFullModeActive: true })
            changeZoomStatus();
    }

    private void showPackagePanels(bool isShown)
    {
        _packageItems_panel?.setActive(isShown);
        _boxPackageItems_Panel?.sceneObject.setActive(isShown);
    }

    private void setPaletteUsable(bool isUsable)
    {
        _paletteButton?.canChangeMode = isUsable;
        if (RoomScreens.roomUI is not { } roomUI)
            return;
        roomUI.paletteColor = isUsable ? kEnabledPaletteColor : kDisabledPaletteColor;
        roomUI.paletteButtonInteractable = isUsable;
    }

    private IEnumerator<Wait> showWallet()
    {
        yield return Wait.seconds(DELAY_OF_WALLET);
        // A dialogue may have begun meanwhile, or the player looks at the whole room.
        if (!_isOpenBoxMode && !_isHidden && hud is not { showFullModeActive: true })
            _topPanel.setActiveStatus(true, true);
    }
}
