using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>
/// The letters of a level drawing. A cell is written as all that it holds, from the floor up: each as its letter, its colour
/// where it has one, its hit points where it has more than one, and what else it needs in brackets.
/// </summary>
public static class LevelSymbols
{
    public const char HOLE = '-';
    public const char FREE = '.';

    /// <summary>Stands for what has no letter; a drawing with it can be looked at, but not read back.</summary>
    public const char UNKNOWN = '?';

    /// <summary>A gem that the game chooses, where it would put none by itself.</summary>
    public const char ANY_GEM = 'z';

    public const char PORTAL_ENTRY = '[';
    public const char PORTAL_EXIT = ']';
    public const char DOOR = '/';

    /// <summary>By colour.</summary>
    public const string GEMS = " RYBGMP*";

    /// <summary>By <see cref="BonusTypes"/>.</summary>
    public const string BONUSES = " vhgbr";

    /// <summary>By the bit of the wall: bottom, top, right, left.</summary>
    public const string WALLS = "_^><";

    public static readonly (char symbol, CellModifierTypes type)[] elements =
    [
        .. ElementTable.typesWhere(static element => element.letter != null)
            .Select(static type => (ElementTable.of(type).letter!.symbol, type)),
        (PORTAL_EXIT, CellModifierTypes.PORTAL),
    ];

    /// <summary>What is followed by a colour: balls, and some elements.</summary>
    public static readonly string colored =
        "q" + string.Concat(elements.Where(static element => ElementTable.of(element.type).letter!.isColored)
            .Select(static element => element.symbol));

    /// <summary>Pieces that are neither gems nor bonuses.</summary>
    public static readonly (char symbol, EntityTypes type)[] pieces =
    [
        ('i', EntityTypes.INGREDIENT), ('c', EntityTypes.COOKIE), ('n', EntityTypes.NUT), ('a', EntityTypes.ADDITIONAL_MOVES),
        ('t', EntityTypes.TULIP),
        ('k', EntityTypes.KEY), ('o', EntityTypes.RING_BOX), ('e', EntityTypes.NO_RING_BOX), ('q', EntityTypes.BALL),
        ('y', EntityTypes.CRYSTAL),
    ];

    public static readonly (char symbol, EntityModifierTypes type)[] covers =
        [('~', EntityModifierTypes.ICE), ('+', EntityModifierTypes.CHAIN), ('w', EntityModifierTypes.WINDOW)];

    /// <summary>Whatever means something already, as often as it does.</summary>
    public static IEnumerable<char> all =>
    [
        HOLE, FREE, UNKNOWN, ANY_GEM, .. GEMS, .. BONUSES.Trim(), .. WALLS, .. "()",
        .. elements.Select(static element => element.symbol), .. pieces.Select(static piece => piece.symbol),
        .. covers.Select(static cover => cover.symbol),
    ];

    /// <summary>What a new element can still have for its letter.</summary>
    public static IEnumerable<char> free => Enumerable.Range('!', '~' - '!' + 1)
        .Select(static symbol => (char)symbol).Where(static symbol => !char.IsDigit(symbol)).Except(all);

    private const string PIECES_HELP = """
        A level as a drawing: its settings, an empty line, and its field, cells apart by blanks.

          moves 24
          colors 5
          complexity hard
          collect RED_GEM 20
          remove WOOD_BOX

          -   .   R   -
          .   #2  =~  .>

        More settings:
          collect INGREDIENT_1 5 2   five, of which new ones fall in while fewer than two are on the field
          cookies 9 2                every ninth new piece is a cookie of two hit points
          ice 7, double-ice 11       every seventh new piece comes under ice, every eleventh under two layers

        A cell lists all that it holds, from the floor up. A number after a letter is its hit points.
          -          no cell             .          a cell that the game fills
          RYBGMP*    gems, * of all colours         v h g b r   rockets, glider, bomb, rainbow
          i i2       ingredient, bird    c n        cookie, nut                    a5  five more moves
          o e        ring box, empty one t          tulip, under a cover           k   key
          qR3        ball of a colour    y          crystal
          ~ + w      ice, chain, window on the piece before it, or on one that the game chooses
          < > ^ _    walls

        Elements, large ones in their upper left cell:
        """ + "\n";

    /// <summary>All that a drawing can hold.</summary>
    public static string help => PIECES_HELP + string.Join('\n',
        from type in ElementTable.typesWhere(static element => element.letter != null)
        let letter = ElementTable.of(type).letter
        select $"  {letter.symbol + letter.details,-12} {letter.meaning.Replace("\n", "\n" + new string(' ', 15))}");

    public static char symbolOf<T>((char symbol, T type)[] table, T type) where T : struct, Enum =>
        Array.Find(table, entry => entry.type.Equals(type)) is { symbol: not '\0' } found ? found.symbol : UNKNOWN;

    public static T? typeOf<T>((char symbol, T type)[] table, char symbol) where T : struct, Enum =>
        Array.Find(table, entry => entry.symbol == symbol) is { symbol: not '\0' } found ? found.type : null;
}
