using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>The swaps whose matches have not been dealt with yet.</summary>
public interface ISwitchHistory
{
    /// <summary>The list itself, in the order of the swaps.</summary>
    List<SwitchPair> getSwitchPairs();

    void addSwitchPair(Cell cell1, Cell? cell2);

    void clearAll();

    /// <summary>Forgets the swaps that touched a cell of the match.</summary>
    void clearPairByCombination(Combination currentCombination);

    /// <summary>The swaps that touched a cell of the match.</summary>
    List<SwitchPair> getPairsByCombination(Combination currentCombination);

    void removePairsByCell(Cell cell);

    /// <summary>Forgets the first swap that equals this one.</summary>
    void removePair(SwitchPair pair);
}
