namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>A room that a tester tries out from one JSON file. Its template and pictures are resource paths.</summary>
public sealed class MetaRoomCheckerData
{
    public string roomPrefab = "";

    /// <summary>The text of its description.</summary>
    public string roomConfig = "";

    public string metaConfig = "";
    public string previewConfig = "";
    public string previewBackground = "";
    public string character = "";
    public List<string>? favoriteItems;

    /// <summary>Whether it begins furnished.</summary>
    public bool unlocked;

    public SceneObject? loadTemplate() => Resources.load<SceneObject>(roomPrefab);

    /// <summary>The pictures of its card; null when it doesn't name them.</summary>
    public RoomPreviewResources? loadPreview() =>
        previewConfig.Length == 0 || previewBackground.Length == 0 || favoriteItems == null
            ? null
            : new RoomPreviewResources(Resources.load<Sprite>(previewBackground), Resources.load<Sprite>(character),
                [.. favoriteItems.Select(Resources.load<Sprite>).OfType<Sprite>()]);
}
