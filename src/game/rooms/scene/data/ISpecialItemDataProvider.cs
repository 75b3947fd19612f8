namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Knows the item of the room that a special level is played for.</summary>
public interface ISpecialItemDataProvider
{
    /// <summary>Its picture: the icon of the goal, and what flies to it.</summary>
    Sprite? getSprite();

    /// <summary>Puts an item on offer; ends when its picture has come or failed.</summary>
    Task setItemData(RoomsConfig.SpecialItemData levelData, string id, int index);

    /// <summary>The level that wins it: the player's next special level, whatever the room.</summary>
    int getLevelID();

    string getCurrentItemID();

    /// <summary>Its place among the special items of its room.</summary>
    int getCurrentIndex();
}
