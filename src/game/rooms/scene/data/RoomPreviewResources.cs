namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The pictures of a room's card.</summary>
public sealed class RoomPreviewResources(Sprite? background, Sprite? character, List<Sprite> favorites)
{
    private readonly Sprite? _finished;

    /// <summary>Tells the pictures of a package apart by their names.</summary>
    public RoomPreviewResources(IReadOnlyList<Sprite> sprites) : this(
        named(sprites, RoomConstants.PREVIEW_BACKGROUND_KEY).FirstOrDefault() ?? sprites.FirstOrDefault(),
        named(sprites, RoomConstants.PREVIEW_CHARACTER_KEY).FirstOrDefault(),
        sprites.Count <= 1 ? [] : [.. named(sprites, RoomConstants.PREVIEW_ITEM_KEY)]) =>
        _finished = named(sprites, RoomConstants.PREVIEW_KEY).FirstOrDefault();

    public Sprite? getBackgroundSprite() => background;

    /// <summary>The room with all its furniture, in the size of the background.</summary>
    public Sprite? getFinishedSprite() => _finished ?? background;

    public List<Sprite> getFavoriteItemsSprites() => favorites;

    public Sprite? getCharacterSprite() => character;

    private static IEnumerable<Sprite> named(IReadOnlyList<Sprite> sprites, string part) =>
        sprites.Where(sprite => sprite.name.Contains(part));
}
