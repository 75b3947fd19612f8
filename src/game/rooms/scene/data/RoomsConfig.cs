using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Screens;
using Velmora.Game.Rooms.Screens.Story;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The rooms of the decoration game, in file order. Rooms that are switched off take no part in the queries.</summary>
[Config(ConfigNames.ROOMS_CONFIG)]
public sealed class RoomsConfig : BaseConfig
{
    [JsonProperty("rooms")] private List<Room> _rooms = [];

    [JsonIgnore] public IEnumerable<Room> rooms => _rooms.Where(room => room.enabled);

    public override string? findFault() => !rooms.Any() ? "no room is switched on"
        : rooms.FirstOrDefault(static room => room.id == 0 || room.assetId == 0) is { } blank
            ? $"rooms[{_rooms.IndexOf(blank)}] needs an id and an assetId"
            : rooms.CountBy(static room => room.id).FirstOrDefault(static count => count.Value > 1) is { Value: > 1 } twice
                ? $"there are {twice.Value} rooms {twice.Key}"
                : null;

    public Room? getRoom(int roomId)
    {
        var found = rooms.FirstOrDefault(room => room.id == roomId);
        if (found == null)
            Log.error("[RoomsConfig] rooms config contains no room id : " + roomId);
        return found;
    }

    public Room? getRoomByAssetID(int assetID) => rooms.FirstOrDefault(room => room.assetId == assetID);

    public bool hasRoom(int roomId) => rooms.Any(room => room.id == roomId);

    /// <summary>The first room that a player can pick, 0 when there is none.</summary>
    public int getFirstRoomId() =>
        rooms.Where(room => room.roomType != RoomType.INTRO_AREA).OrderBy(room => room.order).FirstOrDefault()?.id ?? 0;

    /// <summary>The room in which a new player begins.</summary>
    public int getIntroAreaRoomId() =>
        rooms.FirstOrDefault(room => room.roomType == RoomType.INTRO_AREA)?.id ?? getFirstRoomId();

    public bool isIntoAreaRoom(int roomId) => rooms.Any(room => room.id == roomId && room.roomType == RoomType.INTRO_AREA);

    /// <summary>The ids of all rooms, switched off or not, that need a content package.</summary>
    public IEnumerable<int> getRoomsWithAssetId(int assetId) =>
        _rooms.Where(room => room.assetId == assetId || room.previewSpriteId == assetId).Select(room => room.id);

    public sealed class Room
    {
        public int id;
        public string header = "";
        public string description = "";
        public int assetId;
        public int order;
        public int previewSpriteId;
        [JsonProperty("enabled")] private bool? _enabled = null;
        public Characters characters = new();
        public string previewImg1 = "";
        public string previewImg2 = "";
        public string featureImg = "";
        public string featureImgBg = "";
        public string featureImgAdditional = "";
        public List<SpecialItemData> specialLevels = [];
        public string levelBG = "";
        [JsonProperty("rewardId")] private int? _rewardId = null;
        public RoomType roomType;

        /// <summary>So many rooms have to be finished before the player hears of this one.</summary>
        public int opensAfter;

        [JsonIgnore] public bool enabled => _enabled ?? true;

        /// <summary>The reward for completing the room, 0 for none.</summary>
        [JsonIgnore] public int rewardId => _rewardId ?? 0;

        public string getFeatureLink() => URLUtils.assembleUrl(featureImg);

        public string getFeatureBackgroundLink() => URLUtils.assembleUrl(featureImgBg);

        public string getFeatureAdditionaLink() => URLUtils.assembleUrl(featureImgAdditional);

        public string getLevelBackgroundUrl() => levelBG.Length == 0 ? "" : URLUtils.assembleUrl(levelBG);

        public bool hasDialogs() => characters.left.hasDialogs() || characters.right.hasDialogs();

        public SpecialItemData? getSpecialItemDataByIndex(int index) =>
            index >= 0 && index < specialLevels.Count ? specialLevels[index] : null;
    }

    /// <summary>The two who talk in a room.</summary>
    public sealed class Characters
    {
        public Character left = new();
        public Character right = new();
    }

    public sealed class Character
    {
        public StoryDialogCharacters character;
        [OmitNull] public float u = 0.2f;
        public string dialog = "";
        public string dialog2 = "";

        public string getDialog(int numberOfDialog) => numberOfDialog switch
        {
            0 => dialog,
            1 => dialog2,
            _ => "",
        };

        public bool hasDialogs() => dialog.Length > 0 || dialog2.Length > 0;
    }

    /// <summary>A special item that can be won in a room.</summary>
    public sealed class SpecialItemData
    {
        public string img = "";

        [JsonIgnore] public string iconUrl => URLUtils.assembleUrl(img);
    }
}
