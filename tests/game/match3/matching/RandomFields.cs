/*
 * Makes random fields for the search tests and tries out single swaps on them. create draws the
 * holes, colours the pieces, recolours until no match is left and only then adds walls and ice.
 * matchesAfterSwap runs the real match search on a swapped field and undoes the swap, so one level
 * can be asked about many swaps in a row.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Matching;

/// <summary>Fields without a ready match, for comparing a search with plain trying out.</summary>
public static class RandomFields
{
    public static LevelModel create(Chance chance, int width, int height, int colors, double holes = 0, double walls = 0, double ice = 0)
    {
        var rows = Enumerable.Range(0, height)
            .Select(_ => string.Concat(Enumerable.Range(0, width).Select(_ => chance.happens(holes) ? ' ' : 'R')))
            .ToArray();
        var model = FieldSketch.build(rows);
        model.colorLimit = colors;
        var level = new FieldOnlyLevel(model);
        var searcher = level.create<FieldCombinationSearcher>();
        foreach (var cell in model.getAllCells())
            cell.entity!.subtype = chance.range(1, colors + 1);
        // Each round recolours one piece of every group found, which may form a new group, so the
        // search runs again. The limit ends the loop where no colouring helps, such as with a
        // single colour; the field then keeps its matches.
        for (var tries = 0; tries < 1000 && searcher.findAllRawCombinations() is { Count: > 0 } groups; tries++)
            foreach (var group in groups)
                chance.pick(group.tempCells).entity!.subtype = chance.range(1, colors + 1);
        foreach (var cell in model.getAllCells())
        {
            if (chance.happens(walls))
                cell.initCellWalls(chance.pick([Directions.LEFT, Directions.RIGHT, Directions.UP, Directions.DOWN]));
            if (chance.happens(ice))
                cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = 1 });
        }
        return model;
    }

    /// <summary>What stands after a swap of two cells, without leaving a trace.</summary>
    public static List<Combination> matchesAfterSwap(FieldOnlyLevel level, Cell from, Cell to)
    {
        (from.entity, to.entity) = (to.entity, from.entity);
        // Whether the swap is allowed is not checked here; walls and covered pieces are up to the
        // caller.
        var searcher = level.create<FieldCombinationSearcher>();
        var comparer = level.create<CombinationComparer>();
        var found = comparer.compareAndNormalizeRawCombination(searcher.findAllRawCombinations());
        (from.entity, to.entity) = (to.entity, from.entity);
        // The result refers to cells, not pieces: after the swap back, the entity of a listed cell
        // is again the one from before the swap.
        return found;
    }
}
