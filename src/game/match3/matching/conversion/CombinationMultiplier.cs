using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Conversion;

/// <summary>
/// Remembers matches whose pieces are all covered. Such a match only wears the covers down, but each time it forms again it
/// is worth one bonus more once they are gone.
/// </summary>
public sealed class CombinationMultiplier : BaseComponent
{
    private readonly List<Combination> _covered = [];

    /// <summary>Counts a match of covered pieces.</summary>
    public void checkMultiplierIncrementation(Combination combination)
    {
        if (hasFreePiece(combination))
            return;
        if (find(combination) is { } known)
        {
            known.multiplier++;
            return;
        }
        combination.multiplier++;
        _covered.Add(combination);
    }

    public void tryToApplyMultiplierToCombination(Combination combination)
    {
        if (find(combination) is not { } known)
            return;
        combination.multiplier = known.multiplier;
        Log.info("CombinationMultiplier : apply multiplier " + combination.multiplier + " for combination");
    }

    /// <summary>Forgets a match once a piece of it is free.</summary>
    public void checkAndRemoveCombinationFromMap(Combination combination)
    {
        if (find(combination) is not { } known || !hasFreePiece(combination))
            return;
        _covered.Remove(known);
        Log.info("CombinationMultiplier : remove combination from pool");
    }

    public override void destroy() => _covered.Clear();

    /// <summary>The known match of these very pieces, wherever its bonus is to stand this time.</summary>
    private Combination? find(Combination combination)
    {
        foreach (var known in _covered)
            if (known.cells.Count == combination.cells.Count && known.cells.TrueForAll(combination.cells.Contains))
                return known;
        return null;
    }

    private static bool hasFreePiece(Combination combination) =>
        isFree(combination.convertationLackingCell) || combination.cells.Exists(isFree);

    private static bool isFree(Cell? cell) => cell?.entity is { } entity && !entity.hasAnyModifier();
}
