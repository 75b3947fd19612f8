using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Rooms;

/// <summary>Makes the entries of the rooms in the configurations.</summary>
public static class RoomListing
{
    public const string WIDE_LOBBY = "lobby_wide";
    public const string SQUARE_LOBBY = "lobby_square";

    private static readonly string[] _pictureKeys = ["featureImg", "featureImgBg", "featureImgAdditional", "levelBG"];

    /// <summary>The pictures that a room's card names.</summary>
    public static IEnumerable<string> picturesOfCard(RoomSource room) =>
        _pictureKeys.Select(key => (string?)room.card[key]).OfType<string>();

    /// <summary>Where a picture is fetched from. Games keep what they have fetched, so each version has a name of its own.</summary>
    public static string addressOf(RoomSource room, string name, string extension = ".png") =>
        $"rooms/{room.name}/{room.name}_{Path.GetFileName(name)}_v{room.version}{extension}";

    /// <summary>The configurations by name: each has one list or map beside its name and version.</summary>
    public static IEnumerable<(string name, JProperty content)> configsOf(IReadOnlyList<RoomSource> rooms) =>
    [
        ("rooms", new JProperty("rooms", rooms.Select(entryOf))),
        ("assets", new JProperty("assets", new JObject(rooms.SelectMany(assetsOf)))),
        ("embeddedAssets", new JProperty("assets", new JObject(rooms.Where(room => room.builtIn).SelectMany(assetsOf)))),
    ];

    private static JObject entryOf(RoomSource room)
    {
        var entry = JObject.FromObject(new
        {
            room.id,
            room.order,
            roomType = (int)room.type,
            room.assetId,
            previewSpriteId = room.previewId,
            levelBG = addressOf(room, "level", ".jpg"),
            specialLevels = room.things.Where(thing => thing.special).Select((_, at) => new { img = addressOf(room, $"special_{at + 1}") }),
        });
        if (room.opensAfter > 0)
            entry["opensAfter"] = room.opensAfter;
        // While the player is in the intro area, the lobby shows its own picture.
        if (room.type != RoomType.INTRO_AREA)
            (entry["previewImg1"], entry["previewImg2"]) =
                (addressOf(room, WIDE_LOBBY, ".jpg"), addressOf(room, SQUARE_LOBBY, ".jpg"));
        foreach (var (key, value) in room.card)
            entry[key] = _pictureKeys.Contains(key) ? addressOf(room, (string)value!) : value;
        return entry;
    }

    private static JProperty[] assetsOf(RoomSource room)
    {
        var counts = RoomConfigHelper.getMetadata(RoomDescription.of(room));
        return
        [
            new($"{room.assetId}", JObject.FromObject(new { t = (int)AssetTypes.ROOM, v = room.version, n = room.name,
                m = new { counts.aa, counts.da, counts.tb } })),
            new($"{room.previewId}", JObject.FromObject(new { t = (int)AssetTypes.ROOM_PREVIEW, v = room.version,
                n = RoomConstants.PREVIEW_FOLDER_KEY + room.name })),
        ];
    }
}
