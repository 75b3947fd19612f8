/*
 * Keeps a copy of each list under its cell, so the caller may reuse the list, while getDrops hands
 * out the live dictionary that clearAll empties.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <inheritdoc cref="IBottleDropsHistory{TDrop}"/>
public sealed class BottleDropsHistory<TDrop> : IBottleDropsHistory<TDrop>
{
    private readonly Dictionary<Cell, List<TDrop>> _bottleDrops = [];

    public void add(Cell cell, List<TDrop> drops) => _bottleDrops[cell] = [.. drops];

    public void clearAll() => _bottleDrops.Clear();

    public Dictionary<Cell, List<TDrop>> getDrops() => _bottleDrops;
}
