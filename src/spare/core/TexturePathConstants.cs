namespace Velmora.Spare.Core;

/// <summary>The pictures of the currencies on the wallet bar. Nothing reads them today: the bar names its own.</summary>
public static class TexturePathConstants
{
    public const string COIN_TEXTURE_PATH = "Textures/UI/Map Scene/Upper and lower menus/Upper Panel/coin";
    public const string CRYSTAL_TEXTURE_PATH = "Textures/UI/Map Scene/Upper and lower menus/Upper Panel/Crystal";
}
