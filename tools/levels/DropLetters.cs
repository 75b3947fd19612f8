/*
 * Turns the drops of bottles and jars into the text in a cell's brackets, and back. A bottle's
 * text lists its slots between commas and the choices of a slot between bars; a jar's lists drops
 * such as 3c2, which are count, letter and strength. Both directions look letters up in the tables
 * of LevelSymbols, so a change there changes what old drawings mean.
 */
using System.Text.RegularExpressions;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>What bottles and jam jars hold, in letters.</summary>
public static class DropLetters
{
    private const char ICE = '~';

    /// <summary>How many cells, what, and how strong.</summary>
    private static readonly Regex _jarDrop = new(@"^(\d*)(\D)(\d*)$");

    /// <summary>
    /// Only the order of the slots is kept, as readBottle numbers them by position: slots 0 and 2
    /// come back as 0 and 1.
    /// </summary>
    public static string write(List<BottleDrop> drops) => string.Join(',', drops.GroupBy(drop => drop.dropIndex).OrderBy(slot => slot.Key)
        .Select(slot => string.Join('|', slot.Select(drop => LevelSymbols.BONUSES[drop.bonusType]))));

    public static string write(List<BottleV2Drop> drops) =>
        string.Join(',', drops.Select(drop => $"{Token.unlessOne(drop.fallCount)}{symbolOf(drop)}{Token.unlessOne(drop.gradation)}"));

    /// <summary>
    /// "v|h,b" gives v and h with dropIndex 0 and b with 1. Index 0 of BONUSES is the blank for no
    /// bonus, so the test for more than 0 refuses it together with the -1 of an unknown letter.
    /// </summary>
    public static List<BottleDrop> readBottle(string[] slots) =>
    [
        .. slots.SelectMany((slot, index) => slot.Split('|').Select(choice => new BottleDrop
        {
            dropIndex = index,
            bonusType = choice is [var symbol] && LevelSymbols.BONUSES.IndexOf(symbol) is > 0 and var bonus
                ? bonus
                : throw new FormatException($"'{choice}' is no bonus"),
        })),
    ];

    public static List<BottleV2Drop> readJar(string[] drops) => [.. drops.Select(readJarDrop)];

    /// <summary>
    /// The first field that is set names the drop, so a bonus hides a colour, and a colour hides
    /// ice.
    /// </summary>
    private static char symbolOf(BottleV2Drop drop) =>
        drop.bonusType != 0 ? LevelSymbols.BONUSES[drop.bonusType]
        : drop.gemColor != 0 ? LevelSymbols.GEMS[drop.gemColor]
        : drop.entityModifiers == (int)EntityModifierTypes.ICE ? ICE
        : LevelSymbols.symbolOf(LevelSymbols.pieces, (EntityTypes)drop.entityTypes);

    private static BottleV2Drop readJarDrop(string text, int index)
    {
        if (_jarDrop.Match(text) is not { Success: true, Groups: var found })
            throw new FormatException($"'{text}' is not written like 3c2");
        var symbol = found[2].Value[0];
        // "3c2" becomes three cookies of gradation 2, and a bare "c" one of gradation 1. Math.Max
        // turns the -1 of a letter that is not in a table into 0, which symbolOf takes as not set.
        var drop = new BottleV2Drop
        {
            dropIndex = index,
            fallCount = found[1].Length > 0 ? int.Parse(found[1].Value) : 1,
            gradation = found[3].Length > 0 ? int.Parse(found[3].Value) : 1,
            bonusType = Math.Max(0, LevelSymbols.BONUSES.IndexOf(symbol)),
            gemColor = Math.Max(0, LevelSymbols.GEMS.IndexOf(symbol)),
            entityModifiers = symbol == ICE ? (int)EntityModifierTypes.ICE : 0,
            entityTypes = "icnaq".Contains(symbol) ? (int)LevelSymbols.typeOf(LevelSymbols.pieces, symbol)! : 0,
        };
        // Writing the drop again shows whether its letter was understood: 'x' is in no table and
        // leaves every kind at 0, so symbolOf can't answer 'x' and the drop is refused.
        return symbolOf(drop) == symbol ? drop : throw new FormatException($"no jar holds '{symbol}'");
    }
}
