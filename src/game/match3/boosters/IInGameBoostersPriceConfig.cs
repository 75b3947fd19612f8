namespace Velmora.Game.Match3.Boosters;

/// <summary>The packs in which the boosters are sold that are used during a level.</summary>
public interface IInGameBoostersPriceConfig
{
    /// <summary>In crystals.</summary>
    int getPrice(InGameBoosterTypes type);

    int getAmmount(InGameBoosterTypes type);
}
