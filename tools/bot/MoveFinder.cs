/*
 * Gathers what a player could do on a resting field: swaps that complete a match, and taps or
 * swaps of bonuses. Matches come from the level's own search command, shape by shape, and bonuses
 * from a walk over the cells. For each move it works out which pieces go and which cells are
 * struck, so that a player can weigh moves before making one. LevelGame takes the list, and drops
 * a move from it when the level doesn't accept it.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.M3Core;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>Lists what the player can do on a field at rest.</summary>
public sealed class MoveFinder(LevelController level)
{
    /// <summary>
    /// The four side neighbours; diagonals never count.
    /// </summary>
    private static readonly GridPosition[] _ways = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private static readonly BonusTypes[] _shapes =
        [BonusTypes.RAINBOW, BonusTypes.BOMB, BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, BonusTypes.GLIDER, BonusTypes.SIMPLE];

    private LevelModel model => level.levelModel;

    public List<Move> find()
    {
        var moves = new List<Move>();
        var search = level.commandRunner.getCommand<SearchMatchesCommand>();
        // SIMPLE is searched for like the other shapes but leaves no bonus behind, so its moves
        // carry NONE.
        foreach (var shape in _shapes)
            foreach (var match in search.findAllPossibleCombinationsOfType(shape))
                moves.Add(makeMatch(match, shape == BonusTypes.SIMPLE ? BonusTypes.NONE : shape));
        // A bonus under a modifier, or in a cell that can't be switched, offers neither a tap nor
        // a swap.
        foreach (var cell in model.getAllCells())
            if (cell.hasBonus() && !cell.hasEntityModifier() && !cell.isCellObstacleToSwitch())
                addBonus(cell, moves);
        return moves;
    }

    private Move makeMatch(CombinationPattern match, BonusTypes made)
    {
        // The swap hasn't happened yet, so the colour of the match is read where the moving piece
        // stands now.
        var cell = model.getCell(match.getSwitchPosition())!;
        var color = cell.entity!.gemColor;
        var grounds = cellsOf(match, match.assembledPattern);
        return new Move(cell, model.getCell(match.getSwitchDestinationPosition()))
        {
            // The pattern marks where the pieces lie before the swap, the assembled one where the
            // match stands after it.
            pieces = cellsOf(match, match.pattern),
            grounds = grounds,
            neighbors = findFeeling(grounds, color),
            made = made,
        };
    }

    private List<Cell> cellsOf(in CombinationPattern match, int[] rows)
    {
        var cells = new List<Cell>(5);
        // Each row is a bit mask whose lowest bit is the leftmost column: 5 (binary 101) with
        // startCol 4 gives columns 4 and 6.
        for (var row = 0; row < match.dimentions.y; row++)
            for (var column = 0; column < match.dimentions.x; column++)
                if ((rows[row] >> column & 1) != 0)
                    cells.Add(model.getCell(match.startCol + column, match.startRow + row)!);
        return cells;
    }

    /// <summary>The cells around a match that take a hit from it.</summary>
    private List<Cell> findFeeling(List<Cell> grounds, GemColors color)
    {
        var feeling = new List<Cell>();
        // A cell that touches the match on two sides is listed once, and the match's own cells are
        // left out.
        foreach (var ground in grounds)
            foreach (var way in _ways)
                if (model.getCell(ground.positionInModel + way) is { } cell && feelsMatch(cell, color) && !grounds.Contains(cell)
                    && !feeling.Contains(cell))
                    feeling.Add(cell);
        return feeling;
    }

    private IEnumerable<Cell> neighborsOf(Cell cell) => _ways.Select(way => model.getCell(cell.positionInModel + way)).OfType<Cell>();

    private static bool feelsMatch(Cell cell, GemColors color)
    {
        // Where there is a piece, it alone decides; the cell's modifiers are asked only without
        // one.
        if (cell.entity is { } piece)
            return piece.hasAnyModifier()
                ? piece.isModifiersCanTakeDamage(true)
                : piece.isCookie() || piece.isCrystal() || piece.isRingBox();
        // An element without a rule about colour yields null here, which counts as feeling every
        // colour.
        return cell.canBeDamagedByNeighbor() && cell.getHigestModifier() is { } top
            && ElementTable.of(top.cellModifierType).feelsColor?.Invoke(top, color) != false;
    }

    private void addBonus(Cell cell, List<Move> moves)
    {
        var type = cell.entity!.bonusType;
        // A rainbow gets no tap, only swaps.
        if (type != BonusTypes.RAINBOW)
            moves.Add(makeBlast(cell, null, Blast.ofBonus(cell, type)));
        foreach (var partner in neighborsOf(cell))
        {
            if (partner.isCellObstacleToSwitch() || partner.hasEntityModifier() || partner.hasKey()
                || CommonUseMethods.isWallOnPath(cell, partner))
                continue;
            // Two bonuses blast as a pair; a lone one is reckoned from the partner's cell, where
            // the swap puts it. A rainbow needs a coloured partner.
            if (partner.hasBonus())
                moves.Add(makeBlast(cell, partner, Blast.ofPair(partner, type, partner.entity!.bonusType)));
            else if (type != BonusTypes.RAINBOW)
                moves.Add(makeBlast(cell, partner, Blast.ofBonus(partner, type)));
            else if (partner.hasColoredEntity())
                moves.Add(makeBlast(cell, partner, Blast.ofRainbow(partner)));
        }
    }

    private static Move makeBlast(Cell cell, Cell? partner, Blast blast)
    {
        // Both ends are taken out first, since spent bonuses aren't pieces won; a partner without
        // a bonus is then added back exactly once, whether or not the blast covers it.
        var others = blast.cells.FindAll(struck => struck != cell && struck != partner);
        return new Move(cell, partner)
        {
            pieces = partner == null || partner.hasBonus() ? others : [.. others, partner],
            grounds = blast.cells,
            spent = partner.hasBonus() ? 2 : 1,
            gliderHits = blast.gliderHits,
        };
    }
}
