using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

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

    /// <summary>By colour.</summary>
    public const string GEMS = " RYBGMP*";

    /// <summary>By <see cref="BonusTypes"/>.</summary>
    public const string BONUSES = " vhgbr";

    /// <summary>By the bit of the wall: bottom, top, right, left.</summary>
    public const string WALLS = "_^><";

    /// <summary>What is followed by a colour.</summary>
    public const string COLORED = "$LJZq";

    public static readonly (char symbol, CellModifierTypes type)[] elements =
    [
        ('=', PARQUET), (':', TILES), ('"', GRASS), ('O', OIL), ('C', CARPET), ('W', WALLPAPER),
        ('#', WOOD_BOX), ('$', COLORED_WOOD_BOX), ('%', FLOWER_BOX), ('&', WOODEN_PLANK), ('!', PENCIL), ('K', CAT), ('@', STONE),
        ('Q', PIE), ('D', BOMB_PIE), ('L', BOTTLE), ('J', BOTTLE_V2), (',', BOTTLE_V2_TS), ('E', CHEST), ('Z', COLORED_WALL),
        ('U', BASKET), ('H', BIRD_HOUSE), (';', BIRD_HOUSE_TS), ('F', CAT_BUSH), ('S', HIDDEN_STATUE), ('X', SPECIAL_ITEM), ('T', SPECIAL_ITEM_TILE),
        ('A', GENERATOR), ('V', SPAWNER), ('u', INGREDIENT_CATCH), ('/', FALL_DOOR), ('\'', INITIAL_GENERATION_BLOCKER),
        (PORTAL_ENTRY, PORTAL), (PORTAL_EXIT, PORTAL),
    ];

    /// <summary>Pieces that are neither gems nor bonuses.</summary>
    public static readonly (char symbol, EntityTypes type)[] pieces =
    [
        ('i', EntityTypes.INGREDIENT), ('c', EntityTypes.COOKIE), ('n', EntityTypes.NUT), ('a', EntityTypes.ADDITIONAL_MOVES), ('t', EntityTypes.TULIP),
        ('k', EntityTypes.KEY), ('o', EntityTypes.RING_BOX), ('e', EntityTypes.NO_RING_BOX), ('q', EntityTypes.BALL), ('y', EntityTypes.CRYSTAL),
    ];

    public static readonly (char symbol, EntityModifierTypes type)[] covers =
        [('~', EntityModifierTypes.ICE), ('+', EntityModifierTypes.CHAIN), ('w', EntityModifierTypes.WINDOW)];

    public const string HELP = """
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
          -          no cell             .          a cell that the game fills     '   one that it leaves empty at first
          RYBGMP*    gems, * of all colours         v h g b r   rockets, glider, bomb, rainbow
          i i2       ingredient, bird    c n        cookie, nut                    a5  five more moves
          o e        ring box, empty one t          tulip, under a cover           k   key
          qR3        ball of a colour    y          crystal
          ~ + w      ice, chain, window on the piece before it, or on one that the game chooses
          < > ^ _    walls               [1 ]1      entry and exit of a portal     /   new pieces come in here only

        Floors:
          = : "      parquet, tiles, grass          O C W       oil, carpet, wallpaper; they spread
          u          ingredient catcher  V(4)       every fourth new piece here is a crystal
          S(2x3)     statue, to the right and down, under floors or boxes: S(2x1)= =
          X          special item of 3 x 3 cells, each under a tile: XT2 T2 T2, and two rows of T2 below

        Blockers:
          # $R       wood box, box of a colour      % ! K       flower box, pencils, cat
          &1 &1(3)   plank of a group, and with three hit points
          Q D12      pie, bomb pie       E(7)       chest with a reward, opened by a key from above
          LR2(b,h|v) bottle of a colour, with up to three bonuses; | lets chance choose
          JB(3c2,2b) jam jar: three cookies of two hit points and two bombs; also R ~ i n a q; they land on , first
          ZR12(2x3)  trellis, to the right and down, that twelve red gems open; z puts any gem under it
          A(NUTS_2,3)  generator whose every third piece is such: COOKIE_1..3 NUTS_1..3 BALL_1..3 ICE_1..2
                       VERT_ROCKET HORIZ_ROCKET GLIDER BOMB RANDOM_BONUS; A alone gives gems
        Of 2 x 2 cells, written in the upper left one:
          U          basket of candles   H3         bird house; its birds land on ; first
          F3(2)      cat bush that leaves grass of two hit points; F3 leaves none
        """;

    public static char symbolOf<T>((char symbol, T type)[] table, T type) where T : struct, Enum =>
        Array.Find(table, entry => entry.type.Equals(type)) is { symbol: not '\0' } found ? found.symbol : UNKNOWN;

    public static T? typeOf<T>((char symbol, T type)[] table, char symbol) where T : struct, Enum =>
        Array.Find(table, entry => entry.symbol == symbol) is { symbol: not '\0' } found ? found.type : null;
}
