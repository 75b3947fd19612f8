namespace Velmora.Game.Economy.Store;

/// <summary>What kind of thing is sold.</summary>
public enum GameProductType
{
    OFFERS_PACK = 1,
    SHOP_ITEM = 3,
    PIGGY_BANK = 4,
    GENERATOR = 5,
}
