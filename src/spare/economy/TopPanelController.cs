using Velmora.Game.Economy.Wallet;

namespace Velmora.Spare.Economy;

/// <inheritdoc cref="ITopPanelController"/>
public sealed class TopPanelController : Component, ITopPanelController
{
    [Field] private TopWalletPanel _topPanel = null!;

    public void showTopPanel() => _topPanel.sceneObject.setActive(true);

    public void hideTopPanel() => _topPanel.sceneObject.setActive(false);
}
