namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The pictures of a room's card, told apart by their names.</summary>
public sealed class RoomPreviewResources(IReadOnlyList<Sprite> sprites)
{
    public Sprite? getBackgroundSprite() => named(RoomConstants.PREVIEW_BACKGROUND_KEY).FirstOrDefault() ?? sprites.FirstOrDefault();

    /// <summary>The room with all its furniture, in the size of the background.</summary>
    public Sprite? getFinishedSprite() => named(RoomConstants.PREVIEW_KEY).FirstOrDefault() ?? getBackgroundSprite();

    public List<Sprite> getFavoriteItemsSprites() => sprites.Count <= 1 ? [] : [.. named(RoomConstants.PREVIEW_ITEM_KEY)];

    public Sprite? getCharacterSprite() => named(RoomConstants.PREVIEW_CHARACTER_KEY).FirstOrDefault();

    private IEnumerable<Sprite> named(string part) => sprites.Where(sprite => sprite.name.Contains(part));
}
