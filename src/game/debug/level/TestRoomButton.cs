namespace Velmora.Game.Debug.Level;

/// <summary>Leaves a level for the room at once, without a loss.</summary>
public sealed class TestRoomButton : Component
{
    public void moveToRoomScene() => DebugActions.loadRoom();
}
