namespace Velmora.Game.Rooms.Scene;

/// <summary>Marks the root of the room that stands in the scene.</summary>
public sealed class RoomPrefab : Component
{
    /// <summary>The room, also while it is hidden.</summary>
    public static RoomPrefab? find() => World.current.findAll<RoomPrefab>(includeInactive: true).FirstOrDefault();
}
