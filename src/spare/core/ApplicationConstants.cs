/*
 * Holds constants for layout, stored settings, scenes, resource folders and sprite names, with no
 * logic of its own. The game has a class of the same name in another namespace; code inside this
 * namespace that wants that one must qualify it, since the short name finds this class first.
 * Paths are written out in full rather than built from each other, so renaming a parent folder
 * means editing each path below it.
 */
namespace Velmora.Spare.Core;

/// <summary>
/// Names and numbers of the same family as those of the game, which nothing goes by today: changing one changes nothing.
/// </summary>
public static class ApplicationConstants
{
    // The field and its screen.
    public const int CAT_BUSH_CELLS_COUNT = 4;
    public const int SPECIAL_ITEM_CELLS_COUNT = 9;
    public const int SECONDS_IN_MINUTE = 60;
    public const float UI_PANEL_SCALE_FOR_4x3 = 0.84f;
    public const float GAME_PANELS_SIDE_INDENT = 10;
    public const float TIME_TO_WAIT_FIRST_DIALOGUE = 1;

    // How the field is filled, and where testers would keep their own values.
    public const float FORMULA_A_VALUE = 0.5f;
    /// <summary>
    /// The literal is an int, converted to float by the declared type; a fraction needs the f
    /// suffix, as in the value above.
    /// </summary>
    public const float FORMULA_B_VALUE = 1;
    public const string A_VALUE_KEY_PLAYER_PREFS_KEY = "A_ValueKey";
    public const string B_VALUE_KEY_PLAYER_PREFS_KEY = "B_ValueKey";
    public const string M_VALUE_KEY_PLAYER_PREFS_KEY = "M_ValueKey";

    // Settings, and a purchase.
    public const string OPEN_LEVEL_PREFS_KEY = "OpenLevel";
    /// <summary>
    /// Kept apart from the level's own key, so a level and its version are two entries that have to
    /// be written and read together.
    /// </summary>
    public const string OPEN_LEVEL_VERSION_PREFS_KEY = "LevelVersion";
    /// <summary>
    /// The stored text differs from the constant's name. Settings are found by the text, so
    /// changing it would orphan values already saved under it.
    /// </summary>
    public const string SHOWN_LOCAL_NOTIFICATION_REGISTER_PREFS_KEY = "IsShowLocalNotifRegister";
    /// <summary>
    /// An event name, unlike the keys above it.
    /// </summary>
    public const string BUY_LIVES_EVENT = "BuyLives";

    // Requests are written, and replies read, beside the running game.
    public const bool USE_ASYNC_FOR_REQUESTS_PARSING = true;
    /// <summary>
    /// Being const, it is fixed at compile time: a branch on it is decided by the compiler, and
    /// switching it needs a rebuild.
    /// </summary>
    public const bool USE_ASYNC_FOR_RESPONSE_PARSING = true;

    // Scenes, objects and sorting layers.
    public const string ROOT_SCENE_KEY = "Root";
    public const string ROOM_SCENE_KEY = "RoomScene";
    /// <summary>
    /// Differs from the scene above by more than a plural: "RoomScene" against "RoomsChooseScene".
    /// </summary>
    public const string ROOMS_SCENE_KEY = "RoomsChooseScene";
    public const string TRANSITION_SCENE_KEY = "TransitionScene";
    public const string LEVEL_VIEW = "LevelView";
    public const string ENTITY_KEY = "Entity";
    public const string SWIPE_EFFECT_NAME = "gem_swipe_effect";
    /// <summary>
    /// Written in capitals, unlike the other layers. Compared as plain text, "DEFAULT" and
    /// "Default" are different names.
    /// </summary>
    public const string DEFAULT_LAYER = "DEFAULT";
    public const string MIDDLE_LAYER = "MiddleLayer";
    public const string TOP_LAYER = "TopLayer";
    public const string UI_LAYER = "UI";

    // Folders. Not all of them are there.
    public const string ANIMATION_FOLDER = "Animation/";
    public const string MATERIAL_FOLDER = "Materials/";
    public const string TEXTURES_FOLDER = "Textures/";
    /// <summary>
    /// The path of one material, not a folder, so nothing is to be appended to it.
    /// </summary>
    public const string ENTITY_MATERIAL = "Materials/EntityMaterial";
    public const string TEXTURES_UI_FOLDER = "Textures/UI/";
    public const string UI_LIBRARY_FOLDER = "Textures/UI/UILibrary/";
    public const string GAMEFIELD_TEXTURES_FOLDER = "Textures/GameField/";
    public const string ENTITIES_CRYSTAL = "Textures/GameField/Entities/Crystal/";
    public const string PORTAL_FOLDER = "Textures/GameField/Cells/Portal/";
    public const string PENCIL_FOLDER = "Textures/GameField/Cells/Pencil/";
    /// <summary>
    /// Ends at the folder for entities in general, which also contains the crystal folder above.
    /// </summary>
    public const string RING_BOX_FOLDER = "Textures/GameField/Entities/";
    public const string ATLAS_PATH = "Textures/GameField/Atlases/";
    public const string ANIM_CONTROLLERS_FOLDER = "Animation/Controllers/";
    public const string ANIM_CELLS_CONTROLLERS_FOLDER = "Animation/Controllers/Cells/";
    public const string ANIM_CELL_MODS_CONTROLLERS_FOLDER = "Animation/Controllers/Cells/Modifiers/";
    /// <summary>
    /// The space in "Wood Box" is part of the folder's name and must stay for the path to match.
    /// </summary>
    public const string ANIM_WOOD_BOX_MODS_CONTROLLERS_FOLDER = "Animation/Controllers/Cells/Modifiers/Wood Box/";
    public const string ANIM_ENTITIES_CONTROLLERS_FOLDER = "Animation/Controllers/Entities/";
    /// <summary>
    /// This and the next one have no slash at the end, unlike the other folders here. Joining a
    /// name needs one added: "Modifiers" + "/" + name.
    /// </summary>
    public const string MODIFIERS_FOLDER = "Modifiers";
    /// <summary>
    /// Easy to confuse with MATERIAL_FOLDER, which is "Materials/": here the value is singular and
    /// has no slash.
    /// </summary>
    public const string MATERIALS_FOLDER = "Material";
    public const string RAINBOW_BEAM_EFFECT_PATH = "Prefabs/Effects/Material/LineRendererNoise/";
    public const string ADD_MOVES_EFFECTS_PATH = "Prefabs/Effects/Add Moves Effects/";
    public const string COOKIES_EFFECTS_PATH = "Prefabs/Effects/CookieDestroyEffects/";
    public const string NUT_EFFECTS_PATH = "Prefabs/Effects/HazelnutDestroyEffects/";
    public const string PRE_LEVEL_BOOSTERS_RENDER_TEXTURES_PATH = "Prefabs/LobbyScene/PreLevelIcons/RenderTextures/";
    /// <summary>
    /// The root of the other paths here that begin with "Prefabs/". They repeat it as text and do
    /// not follow a change made here.
    /// </summary>
    public const string TEMPLATES_FOLDER = "Prefabs/";
    public const string ENTITIES_MODIFIERS_TEMPLATES_PATH = "Prefabs/GameScene/Entities/Modifiers/";
    public const string CELLS_TEMPLATES_PATH = "Prefabs/GameScene/Cells/";
    public const string CELLS_MODIFIERS_TEMPLATES_PATH = "Prefabs/GameScene/Cells/Modifiers/";
    public const string PRE_LEVEL_BOOSTERS_TEMPLATES_PATH = "Prefabs/LobbyScene/PreLevelIcons/";

    // How sprites are named.
    public const string ENTITY_SPRITE_KEY = "entity_";
    public const string CELL_SPRITE_KEY = "cell_";
    public const string MODIF_SPRITE_KEY = "mod_";
    public const string WALL_SPRITE_KEY = "wall_";
    public const string CANDLE_SPRITE_KEY = "candle_goal";
    public const string PENCIL_SPRITE_KEY = "pencil_goal";
    public const string RING_SPRITE_KEY = "ring_goal";
    public const string BONUS_SPRITE_KEY = "bonus_goal";
    /// <summary>
    /// A prefix, unlike the goal names around it: it still needs a suffix.
    /// </summary>
    public const string BALL_SPRITE_KEY = "ball_goal_";
    public const string CRYSTAL_SPRITE_KEY = "crystals_goal";
    public const string CELL_BACKGROUND_NAME = "cell_back";
    /// <summary>
    /// Has the same value as the ordinary background, so both names lead to one sprite until one of
    /// them is changed.
    /// </summary>
    public const string CELL_BACKGROUND_SPECIAL_NAME = "cell_back";
}
