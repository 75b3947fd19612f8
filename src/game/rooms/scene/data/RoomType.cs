namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>
/// The kind of a room. Regular and fantasy rooms are two sequences of their own; the intro area is where a new player
/// begins, and is never among the rooms to pick from.
/// </summary>
public enum RoomType
{
    NONE = 0,
    REGULAR = 1,
    FANTASY = 2,
    INTRO_AREA = 4,
}
