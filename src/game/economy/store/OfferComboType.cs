namespace Velmora.Game.Economy.Store;

/// <summary>Which two sizes of offer stand side by side.</summary>
public enum OfferComboType
{
    None = 0,
    STARTER = 1,
    SMALL_MEDIUM = 2,
    MEDIUM_LARGE = 3,
}
