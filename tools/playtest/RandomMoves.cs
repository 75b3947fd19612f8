/*
 * Picks a random move and passes it on to the level as touches. tryOne asks chooseMove for a cell
 * and perhaps a partner, and turns them into a swap or a tap. chooseMove favours free bonuses and
 * falls back on matches found by the level's own search command. Nothing is kept between calls, so
 * each choice rests on the field as it is then.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Playtest;

/// <summary>Moves without a plan, with a liking for bonuses and for pairs of them.</summary>
public sealed class RandomMoves(LevelController level, Chance chance)
{
    private static readonly GridPosition _tap = (0, 0);
    private static readonly GridPosition[] _ways = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private LevelModel model => level.levelModel;

    /// <summary>Touches the field for a move, which it may refuse. False when none was found.</summary>
    public bool tryOne()
    {
        var (cell, partner) = chooseMove();
        if (cell == null)
            return false;
        // The way is one step for neighbours: from (3, 4) to (4, 4) it is (1, 0). Without a
        // partner it is zero, and that touch goes out twice.
        var way = partner == null ? _tap : partner.positionInModel - cell.positionInModel;
        level.cellTouchHandler(cell, way);
        if (partner == null)
            level.cellTouchHandler(cell, way);
        return true;
    }

    private (Cell? cell, Cell? partner) chooseMove()
    {
        var bonuses = Array.FindAll(model.getAllCells(), cell => cell.hasBonus() && !cell.hasEntityModifier());
        if (bonuses.Length > 0 && chance.happens(0.5))
        {
            // Neighbours appear once from either side, so a pair can be swapped in both
            // directions. With a pair on the field, 0.5 * 0.8 = 40% of choices take one.
            var pairs = bonuses.SelectMany(cell => _ways.Select(way => (cell, partner: model.getCell(cell.positionInModel + way)))
                .Where(pair => bonuses.Contains(pair.partner))).ToArray();
            if (pairs.Length > 0 && chance.happens(0.8))
                return chance.pick(pairs);
            var bonus = chance.pick(bonuses);
            return (bonus, chance.happens(0.4) ? null : model.getCell(bonus.positionInModel + chance.pick(_ways)));
        }
        var matches = level.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations();
        // The default has no cell, which makes tryOne answer false.
        if (matches.Count == 0)
            return bonuses.Length > 0 ? (chance.pick(bonuses), null) : default;
        var match = chance.pick(matches);
        return (model.getCell(match.getSwitchPosition()), model.getCell(match.getSwitchDestinationPosition()));
    }
}
