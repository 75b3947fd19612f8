using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tools.Levels;

/// <summary>The letters of a level drawing. A cell is written as all that it holds, from the floor up, each with its hit points where it has more than one.</summary>
public static class LevelSymbols
{
    public const char HOLE = '-';
    public const char FREE = '.';

    /// <summary>Stands for what has no letter; a drawing with it can be looked at, but not read back.</summary>
    public const char UNKNOWN = '?';

    /// <summary>By colour.</summary>
    public const string GEMS = " RYBGMP";

    /// <summary>By <see cref="BonusTypes"/>.</summary>
    public const string BONUSES = " vhgbr";

    /// <summary>By the bit of the wall: bottom, top, right, left.</summary>
    public const string WALLS = "_^><";

    public static readonly (char symbol, CellModifierTypes type)[] elements =
    [
        ('=', PARQUET), (':', TILES), ('#', WOOD_BOX), ('$', COLORED_WOOD_BOX), ('%', FLOWER_BOX), ('&', WOODEN_PLANK), ('!', PENCIL), ('u', INGREDIENT_CATCH),
    ];

    /// <summary>Pieces that have neither a colour nor a kind.</summary>
    public static readonly (char symbol, EntityTypes type)[] pieces =
    [
        ('i', EntityTypes.INGREDIENT), ('c', EntityTypes.COOKIE), ('n', EntityTypes.NUT), ('a', EntityTypes.ADDITIONAL_MOVES), ('t', EntityTypes.TULIP),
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

          -         no cell            .         a cell that the game fills
          RYBGMP    gems               v h g b r rockets, glider, bomb, rainbow
          i c n a t ingredient, cookie, nut, additional moves, tulip
          ~ + w     ice, chain, window on the piece before it, or on one that the game chooses
          = :       parquet, tiles     # % ! u   wood box, flower box, pencils, ingredient catcher
          $R        box of a colour    &1        plank of a group
          < > ^ _   walls
        """;
}
