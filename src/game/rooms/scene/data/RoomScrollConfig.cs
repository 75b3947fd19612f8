namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The directions in which a room can be dragged.</summary>
public sealed class RoomScrollConfig
{
    public bool scrollX;
    public bool scrollY;
}
