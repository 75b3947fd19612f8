using Velmora.Game.App.Session;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens;

/// <summary>Shows and hides what stands around the room.</summary>
public sealed class Room_GUI_Manager : Component
{
    private const float DELAY_OF_WALLET = 0.5f;

    [Field] private TopWalletPanel _topPanel = null!;

    private static SceneUIContext? hud => GameSession.getModel()?.getContext<SceneUIContext>(SceneUIContext.NAME);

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

    /// <param name="status">Whether it is shown.</param>
    /// <param name="needHidePallete">False leaves the palette and the credits for it, with which the player changes the furniture.</param>
    public void showHideAllUI(bool status, bool needHidePallete)
    {
        _topPanel.setActiveStatus(status, needHidePallete);
        if (status)
            hud?.showButtons();
        else if (needHidePallete)
            hud?.hideButtons();
        else
            hud?.enterCustomizeMode();
    }

    private IEnumerator<Wait> showWallet()
    {
        yield return Wait.seconds(DELAY_OF_WALLET);
        _topPanel.setActiveStatus(true, true);
    }
}
