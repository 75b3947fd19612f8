namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Stands where there is one room, which is never completed.</summary>
public sealed class RoomsMetadataProvider : IRoomsMetadataProvider
{
    public Action<int> roomCompleted { get; set; } = _ => { };
}
