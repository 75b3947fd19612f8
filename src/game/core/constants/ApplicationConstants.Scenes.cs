/*
 * Gathers the names by which code refers to scenes, objects and sorting layers; they are plain
 * strings, so the compiler can't notice a mismatch with the assets.
 */
namespace Velmora.Game.Core.Constants;

/// <summary>The names of scenes, objects and sorting layers.</summary>
public static partial class ApplicationConstants
{
    public const string ROOT_SCENE_KEY = "Root";
    public const string LOBBY_SCENE_KEY = "Lobby";
    public const string ROOM_SCENE_KEY = "RoomScene";
    /// <summary>
    /// Differs from the constant above by one letter only, yet leads to another scene:
    /// "RoomsChooseScene", not "RoomScene".
    /// </summary>
    public const string ROOMS_SCENE_KEY = "RoomsChooseScene";
    public const string TRANSITION_SCENE_KEY = "TransitionScene";
    public const string LEVEL_VIEW = "LevelView";
    public const string ENTITY_KEY = "Entity";
    public const string SWIPE_EFFECT_NAME = "gem_swipe_effect";
    public const string DEFAULT_LAYER = "DEFAULT";
    public const string MIDDLE_LAYER = "MiddleLayer";
    public const string TOP_LAYER = "TopLayer";
    public const string UI_LAYER = "UI";
    public const string COLLECT_STRING = "Collect";
    public const string REMOVE_STRING = "Remove";
}
