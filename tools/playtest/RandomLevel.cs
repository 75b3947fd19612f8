using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Tools.Playtest;

/// <summary>
/// Makes levels that no designer would: any shape, any mixture of elements and
/// covers, on top of each other, and bonuses side by side.
/// </summary>
public static class RandomLevel
{
    private const int MIN_SIZE = 5;

    private static readonly Target.RemoveTypes[] _removeGoals = Enum.GetValues<Target.RemoveTypes>()[1..];

    public static LevelVO make(Chance chance)
    {
        var size = new LevelSize(chance.range(MIN_SIZE, LevelSize.LEVEL_MAX_SIZE_X + 1),
            chance.range(MIN_SIZE, LevelSize.LEVEL_MIN_SIZE_Y + 1));
        var colors = chance.range(4, 7);
        var elements = new RandomElements(chance, colors);
        var elementShare = chance.pick([0, 0.05, 0.1, 0.25]);
        var pieceShare = chance.pick([0, 0.1, 0.4]);
        var cells = new List<LevelCell>();
        for (var y = 0; y < size.y; y++)
            for (var x = 0; x < size.x; x++)
                if (!chance.happens(0.07))
                    cells.Add(makeCell(chance, (x, y), elements, elementShare, pieceShare));
        // No level may have a basket that reaches over the edge.
        foreach (var cell in cells.Where(cell => cell.x == size.x - 1 || cell.y == size.y - 1))
            cell.modifiers = [.. (cell.modifiers ?? []).Where(element => element.cellModifierType != CellModifierTypes.BASKET)];
        for (var portals = chance.pick([0, 0, 0, 1, 3]); portals > 0; portals--)
            layPortal(chance.pick(cells), chance.pick(cells));
        return new LevelVO
        {
            levelSize = [size.x, size.y],
            countOfMoves = chance.range(5, 26),
            colorLimit = colors,
            countCookies = chance.pick([0, 0, 0, 9]),
            cookieStartLives = chance.range(0, 4),
            countIce = chance.pick([0, 0, 0, 7]),
            countDoubleIce = chance.pick([0, 0, 0, 11]),
            gameField = [.. cells],
            LT = [collect(chance.range(1, colors + 1), chance.range(5, 60)), collect((int)Target.CollectTypes.BONUS, chance.range(1, 10)),
                makeThirdGoal(chance)],
        };
    }

    /// <summary>Portals that only lead downwards never lead in a circle.</summary>
    private static void layPortal(LevelCell entry, LevelCell exit)
    {
        if (exit.y <= entry.y || entry.hasCellModifier(CellModifierTypes.PORTAL) || exit.hasCellModifier(CellModifierTypes.PORTAL))
            return;
        foreach (var (end, other) in ((LevelCell, LevelCell)[])[(entry, exit), (exit, entry)])
        {
            var data = new PortalAdditionalData
            {
                isInType = end == entry,
                myPosition = new(end.x, end.y),
                supporterPosition = new(other.x, other.y),
            };
            end.modifiers = [.. end.modifiers ?? [], new Modifier { type = (int)CellModifierTypes.PORTAL, portalData = data }];
        }
    }

    private static RawTarget collect(int goal, int limit, int atOnce = 0) =>
        new() { type = (int)Target.Types.COLLECT, subtype = goal, limit = limit, posibleLevelCount = atOnce };

    private static RawTarget makeThirdGoal(Chance chance) => chance.happens(0.3)
        ? collect(chance.range((int)Target.CollectTypes.INGREDIENT_1, (int)Target.CollectTypes.INGREDIENT_2 + 1),
            chance.range(1, 4), chance.range(0, 3))
        : new RawTarget { type = (int)Target.Types.REMOVE, subtype = (int)chance.pick(_removeGoals) };

    private static LevelCell makeCell(Chance chance, GridPosition at, RandomElements elements, double elementShare, double pieceShare)
    {
        var cell = new LevelCell { position = [at.x, at.y], walls = (byte)(chance.happens(0.04) ? 1 << chance.range(0, 4) : 0) };
        for (var share = elementShare; chance.happens(share); share = 0.3)
            cell.modifiers = [.. cell.modifiers ?? [], elements.makeElement(at)];
        var isClosed = Array.Exists(cell.modifiers ?? [], element => CellExtMethods.isBlocking(element.cellModifierType));
        if (chance.happens(isClosed ? pieceShare / 10 : pieceShare))
            cell.entity = elements.makePiece();
        return cell;
    }
}
