namespace Velmora.Game.Economy.Shop;

/// <summary>The built-in pictures of the packs of coins, from 1.</summary>
public sealed class ShopIconsProvider : Component, IIconsProvider
{
    [Field] private string _iconsAtlasPath = "Textures/UI/UIShopIcons";

    public Sprite? getSprite(int iconId) => Sprites.load(_iconsAtlasPath, "coin_pack" + iconId);
}
