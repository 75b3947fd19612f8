namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>No room offers a special item yet, so a level that asks for one shows a wrapped gift.</summary>
public sealed class SpecialItemDataProvider : ISpecialItemDataProvider
{
    public Sprite? getSprite() => Sprites.load("Textures/UI/UILibrary/Gifts/gift_featured");
}
