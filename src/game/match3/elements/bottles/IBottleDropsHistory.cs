using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>What broken bottles of one kind have released and is not on its way yet, by their cells.</summary>
public interface IBottleDropsHistory<TDrop>
{
    /// <summary>Takes the place of what was noted for that cell.</summary>
    void add(Cell cell, List<TDrop> drops);

    void clearAll();

    /// <summary>The notes themselves, in the order in which the bottles broke.</summary>
    Dictionary<Cell, List<TDrop>> getDrops();
}
