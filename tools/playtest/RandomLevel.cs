using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Tools.Playtest;

/// <summary>Makes levels that no designer would: any shape, any mixture of elements and covers, and bonuses side by side.</summary>
public static class RandomLevel
{
    private const int MIN_SIZE = 5;

    private static readonly (CellModifierTypes type, int maxHp)[] _elements =
    [
        (CellModifierTypes.WOOD_BOX, 3), (CellModifierTypes.COLORED_WOOD_BOX, 2), (CellModifierTypes.WALLPAPER, 1),
        (CellModifierTypes.PARQUET, 2), (CellModifierTypes.TILES, 1), (CellModifierTypes.STONE, 1),
        (CellModifierTypes.FLOWER_BOX, 3), (CellModifierTypes.PENCIL, 3), (CellModifierTypes.WOODEN_PLANK, 2), (CellModifierTypes.BOTTLE, 2),
    ];

    public static LevelVO make(Chance chance)
    {
        var size = new LevelSize(chance.range(MIN_SIZE, LevelSize.LEVEL_MAX_SIZE_X + 1), chance.range(MIN_SIZE, LevelSize.LEVEL_MIN_SIZE_Y + 1));
        var colors = chance.range(4, 7);
        var elementShare = chance.pick([0, 0, 0.1, 0.25]);
        var pieceShare = chance.pick([0, 0.1, 0.4]);
        var cells = new List<LevelCell>();
        for (var y = 0; y < size.y; y++)
            for (var x = 0; x < size.x; x++)
                if (!chance.happens(0.07))
                    cells.Add(makeCell(chance, x, y, colors, elementShare, pieceShare));
        return new LevelVO
        {
            levelSize = [size.x, size.y],
            countOfMoves = chance.range(5, 26),
            colorLimit = colors,
            gameField = [.. cells],
            LT = [collect(chance.range(1, colors + 1), chance.range(5, 60)), collect((int)Target.CollectTypes.BONUS, chance.range(1, 10))],
        };
    }

    private static RawTarget collect(int goal, int limit) => new() { type = (int)Target.Types.COLLECT, subtype = goal, limit = limit };

    private static LevelCell makeCell(Chance chance, int x, int y, int colors, double elementShare, double pieceShare)
    {
        var cell = new LevelCell { position = [x, y], walls = (byte)(chance.happens(0.04) ? 1 << chance.range(0, 4) : 0) };
        if (chance.happens(elementShare))
        {
            var (type, maxHp) = chance.pick(_elements);
            cell.modifiers =
            [
                new Modifier
                {
                    type = (int)type,
                    hp = chance.range(1, maxHp + 1),
                    color = (GemColors)chance.range(1, colors + 1),
                    group = type == CellModifierTypes.WOODEN_PLANK ? x / 3 : null,
                    bottleDrops = type == CellModifierTypes.BOTTLE ? [] : null,
                },
            ];
            if (type is not (CellModifierTypes.PARQUET or CellModifierTypes.TILES))
                return cell;
        }
        if (chance.happens(pieceShare))
            cell.entity = makePiece(chance, colors);
        return cell;
    }

    private static LevelEntity makePiece(Chance chance, int colors)
    {
        var piece = chance.range(0, 10) switch
        {
            0 => new LevelEntity { type = (int)EntityTypes.COOKIE, subtype = chance.range(1, 4) },
            1 => new LevelEntity { type = (int)EntityTypes.NUT, subtype = chance.range(1, 3) },
            2 => new LevelEntity { type = (int)EntityTypes.ADDITIONAL_MOVES, subtype = 1 },
            < 7 => new LevelEntity { type = (int)EntityTypes.BONUS, subtype = chance.range(1, (int)BonusTypes.MAX) },
            _ => new LevelEntity { type = (int)EntityTypes.GEM, subtype = chance.range(1, colors + 1) },
        };
        if (chance.happens(0.2))
            piece.modifiers = [new Modifier { type = chance.range((int)EntityModifierTypes.ICE, (int)EntityModifierTypes.WINDOW + 1), hp = chance.range(1, 3) }];
        return piece;
    }
}
