namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Whether a piece of furniture moves.</summary>
public enum RoomItemRenderType
{
    Static = 0,
    Animated = 1,
}
