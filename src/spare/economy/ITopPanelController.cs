using Velmora.Game.Economy.Wallet;

namespace Velmora.Spare.Economy;

/// <summary>
/// Switches the whole wallet bar on and off, without an animation. No scene has one today: <see cref="TopWalletPanel"/>
/// is the bar.
/// </summary>
public interface ITopPanelController
{
    void showTopPanel();

    void hideTopPanel();
}
