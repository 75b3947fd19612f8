namespace Velmora.Game.Net.Screens;

/// <summary>Covers the game while it has lost its server.</summary>
public interface IReconnectionScreenController
{
    void showReconnectionScreenWithDelay();

    void hideReconnectionScreen();

    void onConnectionStatusChanged(bool status);
}
