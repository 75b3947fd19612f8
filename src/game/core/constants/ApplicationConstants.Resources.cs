/*
 * Holds the asset paths to which code adds a bare asset name. The folders end in a slash, so plain
 * concatenation gives a full path and a value without it would run folder and name together. The
 * two in-game booster folders are read by the icon tables of this same class, which append
 * identical file names to both.
 */
namespace Velmora.Game.Core.Constants;

/// <summary>Folders of assets that code asks for by name.</summary>
public static partial class ApplicationConstants
{
    public const string POPUP_TEXTURES_FOLDER = "Textures/UI/Popups/";
    public const string MISC_ELEMENTS_FOLDER = "Textures/UI/UILibrary/MiscElements/";
    /// <summary>
    /// With "hammer" appended this gives "Textures/UI/UILibrary/InGameBoosters/hammer"; the
    /// grayscale folder must hold a picture of the same name for the locked state.
    /// </summary>
    public const string IN_GAME_BOOSTERS_GRAPHICS_PATH = "Textures/UI/UILibrary/InGameBoosters/";
    public const string IN_GAME_BOOSTERS_GRAYSCALE_GRAPHICS_PATH = "Textures/UI/UILibrary/InGameBoosters/Grayscale/";
    public const string UI_ICONS_FOLDER = "Textures/UI/UILibrary/Icons/";
    public const string TEXTURES_BOOSTERS_FOLDER = "Textures/menu/booster_shop/";
    public const string BOOSTER_TEXTURES_FOLDER = "Textures/GameField/Boosters/";
    public const string ENTITIES_FOLDER = "Textures/GameField/Entities/";
    public const string ENTITIES_MODIFIERS_FOLDER = "Textures/GameField/Entities/Modifiers/";
    public const string ENTITIES_BALLS_FOLDER = "Textures/GameField/Entities/Balls/";
    public const string CELLS_FOLDER = "Textures/GameField/Cells/";
    public const string CELLS_MODIFIERS_FOLDER = "Textures/GameField/Cells/Modifiers/";
    public const string BASKET_FOLDER = "Textures/GameField/Cells/Basket/";
    public const string BORDERS_FOLDER = "Textures/GameField/Cells/Borders/";
    /// <summary>
    /// Has no closing slash because it names one asset, not a folder.
    /// </summary>
    public const string ENTITY_SPRITES_ATLAS = "Textures/GameField/Atlases/Entities";
    public const string TEMPLATE_EFFECTS_PATH = "Prefabs/Effects/";
    public const string ENTITIES_TEMPLATES_PATH = "Prefabs/GameScene/Entities/";
    public const string WIN_REWARD_TEMPLATES_PATH = "Prefabs/GameScene/WinReward/";
    public const string DATA_ASSETS_FOLDER = "Scriptable Object Controls/";
}
