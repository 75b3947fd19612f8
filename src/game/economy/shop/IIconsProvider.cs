namespace Velmora.Game.Economy.Shop;

/// <summary>Has pictures by number.</summary>
public interface IIconsProvider
{
    Sprite? getSprite(int iconId);
}
