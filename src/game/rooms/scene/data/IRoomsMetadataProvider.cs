namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Knows the rooms and how far the player has come in them.</summary>
public interface IRoomsMetadataProvider
{
    /// <summary>Called with the id of a room that has been completed. Listeners add themselves to what is there.</summary>
    Action<int> roomCompleted { get; set; }
}
