namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>What an entry of a room's description is.</summary>
public enum RoomItemType
{
    NONE = 0,

    /// <summary>One picture of a piece of furniture.</summary>
    SPRITE = 1,

    BOX = 4,

    /// <summary>Furniture with one look.</summary>
    ASSET_BASIC = 5,

    /// <summary>Furniture with looks to choose from, one picture each.</summary>
    ASSET_VARIATIVE = 6,

    /// <summary>Furniture whose pictures appear one after another.</summary>
    ASSET_LINKED = 7,

    /// <summary>Furniture with looks to choose from, each a chain of pictures.</summary>
    ASSET_LINKED_AND_VARIATIVE = 8,
}
