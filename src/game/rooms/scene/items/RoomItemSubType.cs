namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>The price class of a box in a room.</summary>
public enum RoomItemSubType
{
    NONE = 0,
    BOX_1 = 1,
    BOX_2 = 2,
    BOX_3 = 3,
    BOX_4 = 4,
    BOX_5 = 5,
    BOX_6 = 6,
    BOX_7 = 7,
    BOX_8 = 8,
    BOX_9 = 9,
    BOX_10 = 10,
    BOX_11 = 11,
    BOX_12 = 12,
    BOX_13 = 13,
    BOX_14 = 14,
    BOX_15 = 15,
    BOX_16 = 16,
    BOX_17 = 17,
    BOX_18 = 18,
    BOX_19 = 19,
    BOX_20 = 20,
}
