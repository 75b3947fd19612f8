/*
 * Turns one element of a cell into a Token of letter, colour, number and bracketed details, and
 * back. Writing starts from letter and hit points and changes them for types that need more;
 * reading fills a Modifier the same plain way, then lets the type and the bracketed parts choose
 * what else to set. The two switches mirror each other, so new details in one need a case in the
 * other. What bottles and jars hold is left to DropLetters.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tools.Levels;

/// <summary>The elements of a cell in letters, there and back.</summary>
public static class ElementLetters
{
    /// <summary>
    /// The hit points of a basket without a number. Both directions use it, so another value would
    /// change every bare basket in existing drawings.
    /// </summary>
    private const int CANDLES = 8;
    private const int SPECIAL_ITEM_SIDE = 3;

    public static Token write(Modifier element)
    {
        // One hit point is left out, because read takes a missing number as 1.
        var plain = new Token(LevelSymbols.symbolOf(LevelSymbols.elements, element.cellModifierType), number: Token.unlessOne(element.hp));
        // A plank's number is its group, so its hit points move into the brackets: group 3 with 2
        // hit points has number 3 and details "2". A basket writes even a single hit point, since
        // no number means CANDLES there. A wall without a goal, or a generator or spawner without
        // a drop, falls through to the last arm and gets no brackets.
        return element.cellModifierType switch
        {
            WOODEN_PLANK => plain with { number = element.group, details = $"{plain.number}" },
            BASKET => plain with { number = element.hp == CANDLES ? null : element.hp },
            BOTTLE => plain with { color = element.color, details = DropLetters.write(element.bottleDrops ?? []) },
            BOTTLE_V2 => plain with { color = element.color, details = DropLetters.write(element.bottleV2Drops ?? []) },
            CHEST => plain with { details = $"{element.chestRewardId}" },
            CAT_BUSH => plain with { details = element.disabledGrass ? "" : $"{element.catBushGrassGradation}" },
            HIDDEN_STATUE => plain with { details = $"{element.size.x}x{element.size.y}" },
            COLORED_WALL when element.coloredWallTarget is { } goal =>
                new Token(plain.symbol, (GemColors)goal.subtype, goal.limit, $"{element.size.x}x{element.size.y}"),
            GENERATOR when element.generatorDrop is { } drop => plain with { details = $"{drop.type},{drop.period}" },
            SPAWNER when element.spawnerDrop is { } drop => plain with { details = $"{drop.period}" },
            var type => ElementTable.of(type).letter is { isColored: true } ? plain with { color = element.color } : plain,
        };
    }

    public static Modifier read(CellModifierTypes type, Token token)
    {
        var element = new Modifier { type = (int)type, hp = token.number ?? 1, color = token.color };
        // The count of bracketed parts is matched along with the type. A type without a case of
        // its own keeps the plain values above, provided that its brackets are empty.
        switch (type, token.parts)
        {
            // This colour has an enum of its own and is carried over by name, so both enums must
            // spell it alike; otherwise Enum.Parse throws.
            case (COLORED_WOOD_BOX, []):
                element._coloredWoodBoxColor = Enum.Parse<ColoredWoodBoxColor>(token.color.ToString());
                break;
            case (WOODEN_PLANK, [] or [_]):
                (element.group, element.hp) = (token.number ?? 1, token.parts is [var hp] ? int.Parse(hp) : 1);
                break;
            case (BASKET, []):
                element.hp = token.number ?? CANDLES;
                break;
            case (BOTTLE, var drops):
                element.bottleDrops = DropLetters.readBottle(drops);
                break;
            case (BOTTLE_V2, var drops):
                element.bottleV2Drops = DropLetters.readJar(drops);
                break;
            case (CHEST, [var reward]):
                element.chestRewardId = int.Parse(reward);
                break;
            // Missing brackets mean disabled grass, and a number in them is the gradation of grass
            // that is enabled.
            case (CAT_BUSH, [] or [_]):
                (element.disabledGrass, element.catBushGrassGradation) = token.parts is [var grass] ? (false, int.Parse(grass)) : (true, 0);
                break;
            case (HIDDEN_STATUE, [var size]):
                element.size = readSize(size);
                break;
            // The size is the same for each special item, so write leaves it out and it is set
            // here.
            case (SPECIAL_ITEM, []):
                element.size = new SimpleVectorInt(SPECIAL_ITEM_SIDE, SPECIAL_ITEM_SIDE);
                break;
            case (COLORED_WALL, [var size]):
                // Colour and number belong to the goal, not to the wall: with number 20 and "2x3",
                // the wall is 2 by 3 and its goal has limit 20. Hence a new Modifier is returned,
                // without the hit points and colour set above.
                var goal = new RawTarget { type = (int)Target.Types.COLLECT, subtype = (int)token.color, limit = token.number ?? 1 };
                return new Modifier { type = (int)type, size = readSize(size), coloredWallTarget = goal };
            case (GENERATOR, [var kind, var period]) when Enum.TryParse<GeneratorDropTypes>(kind, out var drop):
                element.generatorDrop = new GeneratorDrop { type = drop, period = int.Parse(period) };
                break;
            // Only the period stands in the drawing; the type is fixed here.
            case (SPAWNER, [var period]):
                element.spawnerDrop = new SpawnerDropSettings { type = SpawnerTypes.CRYSTAL, period = int.Parse(period) };
                break;
            // Must stay last: it refuses whatever brackets no case above has taken, and the listed
            // types even when theirs are empty.
            case (HIDDEN_STATUE or COLORED_WALL or SPAWNER, _) or (_, not []):
                throw new FormatException("its brackets don't hold what it needs");
        }
        return element;
    }

    private static SimpleVectorInt readSize(string text) =>
        text.Split('x') is [var x, var y]
            ? new SimpleVectorInt(int.Parse(x), int.Parse(y))
            : throw new FormatException("a size is written as 2x3");
}
