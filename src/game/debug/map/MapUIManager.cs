using Velmora.Game.App.Session;

namespace Velmora.Game.Debug.Map;

/// <summary>The way from the room's settings to the testers' panel.</summary>
public sealed class MapUIManager : Component
{
    public void onMapDebugPanelButtonClicked() => GameSession.getModel().runCommand("showDebugPanel");
}
