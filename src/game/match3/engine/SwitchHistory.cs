/*
 * Keeps the accepted swaps in the order they were made, until a caller removes them by
 * combination, by cell or one by one. A pair belongs to a combination when either of its cells is
 * among the combination's cells.
 */
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Remembers swaps until their matches are dealt with.</summary>
public sealed class SwitchHistory : ISwitchHistory
{
    private readonly List<SwitchPair> _switchPairs = [];

    /// <summary>
    /// This is the list itself, so it changes with later swaps and removals.
    /// </summary>
    public List<SwitchPair> getSwitchPairs() => _switchPairs;

    public void addSwitchPair(Cell cell1, Cell? cell2) => _switchPairs.Add(new SwitchPair(cell1, cell2));

    public void clearAll() => _switchPairs.Clear();

    public void clearPairByCombination(Combination currentCombination)
    {
        // Goes backwards, because RemoveAt moves the later pairs down and a forward loop would
        // skip one.
        for (var i = _switchPairs.Count - 1; i >= 0; i--)
            if (touches(_switchPairs[i], currentCombination))
                _switchPairs.RemoveAt(i);
    }

    /// <summary>
    /// Returns a new list, so pairs can be removed from the history while it is being walked
    /// through.
    /// </summary>
    public List<SwitchPair> getPairsByCombination(Combination currentCombination) =>
        _switchPairs.FindAll(pair => touches(pair, currentCombination));

    public void removePairsByCell(Cell cell) => _switchPairs.RemoveAll(pair => pair.startCell == cell || pair.destinationCell == cell);

    /// <summary>
    /// SwitchPair compares by value, so the first pair with equal cells and colours goes.
    /// </summary>
    public void removePair(SwitchPair pair) => _switchPairs.Remove(pair);

    private static bool touches(in SwitchPair pair, Combination combination)
    {
        foreach (var cell in combination.cells)
            if (cell == pair.startCell || cell == pair.destinationCell)
                return true;
        return false;
    }
}
