namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Where an arrow in the room points.</summary>
public enum ArrowDirection
{
    LEFT = 1,
    TOP = 2,
    RIGHT = 3,
    BOTTOM = 4,
}
