namespace Velmora.Game.Core.Constants;

/// <summary>Where assets lie, and how sprites are named.</summary>
public static partial class ApplicationConstants
{
    public const string ANIMATION_FOLDER = "Animation/";
    public const string MATERIAL_FOLDER = "Materials/";
    public const string TEXTURES_FOLDER = "Textures/";
    public const string ENTITY_MATERIAL = "Materials/EntityMaterial";
    public const string TEXTURES_UI_FOLDER = "Textures/UI/";
    public const string POPUP_TEXTURES_FOLDER = "Textures/UI/Popups/";
    public const string UI_LIBRARY_FOLDER = "Textures/UI/UILibrary/";
    public const string MISC_ELEMENTS_FOLDER = "Textures/UI/UILibrary/MiscElements/";
    public const string IN_GAME_BOOSTERS_GRAPHICS_PATH = "Textures/UI/UILibrary/InGameBoosters/";
    public const string IN_GAME_BOOSTERS_GRAYSCALE_GRAPHICS_PATH = "Textures/UI/UILibrary/InGameBoosters/Grayscale/";
    public const string UI_ICONS_FOLDER = "Textures/UI/UILibrary/Icons/";
    public const string TEXTURES_BOOSTERS_FOLDER = "Textures/menu/booster_shop/";
    public const string GAMEFIELD_TEXTURES_FOLDER = "Textures/GameField/";
    public const string BOOSTER_TEXTURES_FOLDER = "Textures/GameField/Boosters/";
    public const string ENTITIES_FOLDER = "Textures/GameField/Entities/";
    public const string ENTITIES_MODIFIERS_FOLDER = "Textures/GameField/Entities/Modifiers/";
    public const string ENTITIES_BALLS_FOLDER = "Textures/GameField/Entities/Balls/";
    public const string ENTITIES_CRYSTAL = "Textures/GameField/Entities/Crystal/";
    public const string CELLS_FOLDER = "Textures/GameField/Cells/";
    public const string CELLS_MODIFIERS_FOLDER = "Textures/GameField/Cells/Modifiers/";
    public const string PORTAL_FOLDER = "Textures/GameField/Cells/Portal/";
    public const string BASKET_FOLDER = "Textures/GameField/Cells/Basket/";
    public const string PENCIL_FOLDER = "Textures/GameField/Cells/Pencil/";
    public const string RING_BOX_FOLDER = "Textures/GameField/Entities/";
    public const string BORDERS_FOLDER = "Textures/GameField/Cells/Borders/";
    public const string ATLAS_PATH = "Textures/GameField/Atlases/";
    public const string ENTITY_SPRITES_ATLAS = "Textures/GameField/Atlases/Entities";
    public const string ANIM_CONTROLLERS_FOLDER = "Animation/Controllers/";
    public const string ANIM_CELLS_CONTROLLERS_FOLDER = "Animation/Controllers/Cells/";
    public const string ANIM_CELL_MODS_CONTROLLERS_FOLDER = "Animation/Controllers/Cells/Modifiers/";
    public const string ANIM_WOOD_BOX_MODS_CONTROLLERS_FOLDER = "Animation/Controllers/Cells/Modifiers/Wood Box/";
    public const string ANIM_ENTITIES_CONTROLLERS_FOLDER = "Animation/Controllers/Entities/";
    public const string MODIFIERS_FOLDER = "Modifiers";
    public const string MATERIALS_FOLDER = "Material";
    public const string RAINBOW_BEAM_EFFECT_PATH = "Prefabs/Effects/Material/LineRendererNoise/";
    public const string ADD_MOVES_EFFECTS_PATH = "Prefabs/Effects/Add Moves Effects/";
    public const string COOKIES_EFFECTS_PATH = "Prefabs/Effects/CookieDestroyEffects/";
    public const string NUT_EFFECTS_PATH = "Prefabs/Effects/HazelnutDestroyEffects/";
    public const string PRE_LEVEL_BOOSTERS_RENDER_TEXTURES_PATH = "Prefabs/LobbyScene/PreLevelIcons/RenderTextures/";
    public const string TEMPLATES_FOLDER = "Prefabs/";
    public const string TEMPLATE_EFFECTS_PATH = "Prefabs/Effects/";
    public const string ENTITIES_TEMPLATES_PATH = "Prefabs/GameScene/Entities/";
    public const string ENTITIES_MODIFIERS_TEMPLATES_PATH = "Prefabs/GameScene/Entities/Modifiers/";
    public const string CELLS_TEMPLATES_PATH = "Prefabs/GameScene/Cells/";
    public const string CELLS_MODIFIERS_TEMPLATES_PATH = "Prefabs/GameScene/Cells/Modifiers/";
    public const string WIN_REWARD_TEMPLATES_PATH = "Prefabs/GameScene/WinReward/";
    public const string PRE_LEVEL_BOOSTERS_TEMPLATES_PATH = "Prefabs/LobbyScene/PreLevelIcons/";
    public const string DATA_ASSETS_FOLDER = "Scriptable Object Controls/";

    public const string ENTITY_SPRITE_KEY = "entity_";
    public const string CELL_SPRITE_KEY = "cell_";
    public const string MODIF_SPRITE_KEY = "mod_";
    public const string WALL_SPRITE_KEY = "wall_";
    public const string CANDLE_SPRITE_KEY = "candle_goal";
    public const string PENCIL_SPRITE_KEY = "pencil_goal";
    public const string RING_SPRITE_KEY = "ring_goal";
    public const string BONUS_SPRITE_KEY = "bonus_goal";
    public const string BALL_SPRITE_KEY = "ball_goal_";
    public const string CRYSTAL_SPRITE_KEY = "crystals_goal";
    public const string CELL_BACKGROUND_NAME = "cell_back";
    public const string CELL_BACKGROUND_SPECIAL_NAME = "cell_back";
}
