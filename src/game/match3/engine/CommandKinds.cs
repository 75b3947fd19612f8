/*
 * Ties each CommandTypes value to the types of its data and its answer, so that the compiler
 * checks both where a command is added to a CommandRunner and where it is run. When a kind is run,
 * the runner looks the command up by the value and casts it to a FieldCommand of the same two
 * types; another class there throws. Kinds that take Nothing can be run without data, and only
 * such runs raise onCommandComplete.
 */
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements.BirdHouses;
using Velmora.Game.Match3.Elements.CatBushes;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>What each field command takes and answers. A new command gets a line here and one in <see cref="LevelCommands"/>.</summary>
public static class CommandKinds
{
    /// <summary>
    /// The answer can be null, which has to be ruled out before it is handed to
    /// GENERATE_GAME_FIELD.
    /// </summary>
    public static readonly CommandKind<Nothing, LevelVO?> PARSE_CONFIG = new(CommandTypes.PARSE_CONFIG);
    public static readonly CommandKind<LevelVO, BaseCommand> GENERATE_GAME_FIELD = new(CommandTypes.GENERATE_GAME_FIELD);
    public static readonly CommandKind<Nothing, BaseCommand> FILL_GAME_FIELD = new(CommandTypes.FILL_GAME_FIELD);

    /// <summary>Answers whether there is a move.</summary>
    public static readonly CommandKind<Nothing, bool> SEARCH_MATCHES = new(CommandTypes.SEARCH_MATCHES);

    /// <summary>Answers whether there is a move now.</summary>
    public static readonly CommandKind<Nothing, bool> SHUFFLE_ENTITIES = new(CommandTypes.SHUFFLE_ENTITIES);

    /// <summary>Answers whether the sequence has ended.</summary>
    public static readonly CommandKind<Nothing, bool> WIN_ANIMATION_COMMAND = new(CommandTypes.WIN_ANIMATION_COMMAND);

    public static readonly CommandKind<BonusTypes, Nothing> ADD_DEBUG_BONUS_RANDOMLY = new(CommandTypes.ADD_DEBUG_BONUS_RANDOMLY);
    public static readonly CommandKind<DebugBonusAtPositionData, Nothing> ADD_DEBUG_BONUS_ON_POSITION =
        new(CommandTypes.ADD_DEBUG_BONUS_ON_POSITION);
    public static readonly CommandKind<Nothing, Nothing> PRE_GAME_BOOSTS = new(CommandTypes.PRE_GAME_BOOSTS);
    /// <summary>
    /// Takes data, unlike PRE_GAME_BOOSTS, so its end is told only to the callback and not through
    /// onCommandComplete.
    /// </summary>
    public static readonly CommandKind<BonusTypes[], Nothing> END_GAME_BOOSTS = new(CommandTypes.END_GAME_BOOSTS);
    /// <summary>
    /// CommandFlowController keeps this kind in arrays of kinds that take and answer Nothing; with
    /// other types here it would no longer fit in them.
    /// </summary>
    public static readonly CommandKind<Nothing, Nothing> P_CONVERT_AND_EXPLODE = new(CommandTypes.P_CONVERT_AND_EXPLODE);
    public static readonly CommandKind<Nothing, Nothing> P_FALL_DOWN = new(CommandTypes.P_FALL_DOWN);

    /// <summary>Takes the two cells of a swap, or the one that was tapped, and answers whether that was a move.</summary>
    public static readonly CommandKind<List<Cell>, bool> P_SWITCH_ENTITIES = new(CommandTypes.P_SWITCH_ENTITIES);

    /// <summary>Takes the cells of a move.</summary>
    public static readonly CommandKind<List<Cell>, Nothing> P_BONUS_ACTIVATION = new(CommandTypes.P_BONUS_ACTIVATION);

    /// <summary>
    /// Run before P_ADD_OIL at the end of a turn, but not when that turn came from a booster or a
    /// reshuffle.
    /// </summary>
    public static readonly CommandKind<Nothing, Nothing> P_ADD_WALLPAPER = new(CommandTypes.P_ADD_WALLPAPER);
    public static readonly CommandKind<Nothing, Nothing> P_ADD_OIL = new(CommandTypes.P_ADD_OIL);
    public static readonly CommandKind<Nothing, Nothing> P_CHECK_GAMEFIELD_STABLE_AND_FILLED =
        new(CommandTypes.P_CHECK_GAMEFIELD_STABLE_AND_FILLED);
    /// <summary>
    /// The flow controller runs it without a callback, so there the answer reaches only listeners
    /// of onCommandComplete.
    /// </summary>
    public static readonly CommandKind<Nothing, bool> P_PROCESS_ALGORITHM = new(CommandTypes.P_PROCESS_ALGORITHM);
    public static readonly CommandKind<Nothing, Nothing> SHOW_HINTS_COMMAND = new(CommandTypes.SHOW_HINTS_COMMAND);
    public static readonly CommandKind<Nothing, Nothing> ADD_BOTTLE_BONUSES = new(CommandTypes.ADD_BOTTLE_BONUSES);
    public static readonly CommandKind<Nothing, Nothing> ADD_BOTTLE_BONUSES_V2 = new(CommandTypes.ADD_BOTTLE_BONUSES_V2);
    /// <summary>
    /// The USE_ kinds share one answer type but differ in data: a cell here, a pair of cells for
    /// the glove and nothing for the dice.
    /// </summary>
    public static readonly CommandKind<Cell, InGameBoosterCommandReturnValue> USE_HAMMER = new(CommandTypes.USE_HAMMER);
    public static readonly CommandKind<Nothing, InGameBoosterCommandReturnValue> USE_DICE = new(CommandTypes.USE_DICE);
    public static readonly CommandKind<Cell, InGameBoosterCommandReturnValue> USE_TRAIN = new(CommandTypes.USE_TRAIN);
    public static readonly CommandKind<Cell, InGameBoosterCommandReturnValue> USE_FIREWORK = new(CommandTypes.USE_FIREWORK);
    public static readonly CommandKind<SwitchPair, InGameBoosterCommandReturnValue> USE_GLOVE = new(CommandTypes.USE_GLOVE);
    /// <summary>
    /// Has the same types as BOMB_PIE_DESTROY, so the compiler doesn't notice when the two are
    /// mixed up.
    /// </summary>
    public static readonly CommandKind<Cell, Nothing> PIE_DESTROY = new(CommandTypes.PIE_DESTROY);
    public static readonly CommandKind<Cell, Nothing> BOMB_PIE_DESTROY = new(CommandTypes.BOMB_PIE_DESTROY);
    public static readonly CommandKind<CatBushDestroyCommandData, Nothing> CAT_BUSH_DESTROY = new(CommandTypes.CAT_BUSH_DESTROY);
    public static readonly CommandKind<BirdHouseDestroyCommandData, Nothing> BIRD_HOUSE_DESTROY = new(CommandTypes.BIRD_HOUSE_DESTROY);
}
