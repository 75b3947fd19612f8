namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Knows the item of the room that a special level is played for.</summary>
public interface ISpecialItemDataProvider
{
    /// <summary>Its picture: the icon of the goal, and what flies to it.</summary>
    Sprite? getSprite();
}
