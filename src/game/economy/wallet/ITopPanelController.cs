namespace Velmora.Game.Economy.Wallet;

/// <summary>Switches the whole wallet bar on and off, without an animation.</summary>
public interface ITopPanelController
{
    void showTopPanel();

    void hideTopPanel();
}
