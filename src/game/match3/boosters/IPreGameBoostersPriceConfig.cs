namespace Velmora.Game.Match3.Boosters;

/// <summary>The packs in which the boosters are sold that are chosen before a level.</summary>
public interface IPreGameBoostersPriceConfig
{
    /// <summary>In crystals.</summary>
    int getPrice(PreGameBoosterTypes type);

    int getAmmount(PreGameBoosterTypes type);
}
