namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The names by which the parts of a room's content are found.</summary>
public static class RoomConstants
{
    public const string ROOM_KEY = "room";
    public const string PREVIEW_KEY = "preview";
    public const string PREVIEW_FOLDER_KEY = "preview_";
    public const string BOX_KEY = "box";
    public const string ASSET_KEY = "asset";
    public const string BOX_UNDERLINE_KEY = "box_";
    public const string ASSET_UNDERLINE_KEY = "asset_";
    public const string SPRITE_UNDERLINE_KEY = "sprite_";
    public const string STATIC_OBJECT_UNDERLINE_KEY = "static_object_";
    public const string CUSTOM_ICON_UNDERLINE_KEY = "custom_icon_";
    public const string ANIMATED_OBJECT_TAG = "AnimatedObject";
    public const string JSON_EXT_KEY = ".json";
    public const string TEMPLATE_EXT_KEY = ".xml";
    public const float CAMERA_SIZE = 5;
    public const string STATIC_OBJECTS = "Static Objects";
    public const string FURNITURE_KEY = "Furniture";
    public const string BOUNDS_KEY = "Bounds";
    public const string BLUEPRINT_KEY = "BluePrint";
    public const string INSIDE_BOX_ICON_KEY = "RoomItemIcon_InsideBox";
    public const int MAX_PREVIEW_ITEMS = 6;
    public const string PREVIEW_BACKGROUND_KEY = "background";
    public const string PREVIEW_ATLAS = "atlas";
    public const string PREVIEW_ITEM_KEY = "item_";
    public const string PREVIEW_CHARACTER_KEY = "character";

    /// <summary>The file from which a tester tries a room out.</summary>
    public static string SCRIPTABLE_OBJECT_PATH => World.current.options.dataFolder + "/roomTestAsset.asset";
}
