namespace Velmora.Game.Debug.Level;

/// <summary>Begins the game anew without asking.</summary>
public sealed class TestButtonsHandler : Component
{
    public void ResetPlayerData() => DebugActions.wipeProgress();
}
