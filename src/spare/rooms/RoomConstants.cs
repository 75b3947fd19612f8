namespace Velmora.Spare.Rooms;

/// <summary>Names and numbers of rooms and their icons by which nothing goes today.</summary>
public static class RoomConstants
{
    public const string ROOM_FOLDER_KEY = "room_", META_KEY = "meta", PNG_EXT_KEY = ".png", SPRITE_TAG = "Sprite";
    public const string TEXTURES = "Textures", BACKGROUND_KEY = "Background", ASSET_MAIN_CHILD = "1";
    public const string SHOW_CENTRAL_ANIM_KEY = "showCentral";
    public const float BASE_SPRITE_PIXELS_PER_UNITS = 90;

    /// <summary>Seconds.</summary>
    public const float ROOM_VARIATIVE_BLINK_DELAY = 0.35f;
}
