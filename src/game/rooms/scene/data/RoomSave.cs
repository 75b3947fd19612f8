using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How far the player has furnished one room. The longer names are those of older saves.</summary>
public sealed class RoomSave
{
    [JsonProperty("i")] public int roomId;
    [JsonProperty("fo")] public bool isFullyOpen;

    /// <summary>The variant that the player chose for each open item.</summary>
    [JsonProperty("oi")] public Dictionary<string, int>? openItems;

    [OmitNull, JsonProperty("bi")] public List<BoughtRoomItemInfo> boughtItems = [];
    [OmitNull, JsonProperty("sisd")] public List<SpecialItemSaveData> specialItemsWon = [];
    [JsonProperty("vi")] public List<string>? viewedItems;
    [JsonProperty("ft")] public bool isOpenedFirstTime;
    [JsonProperty("fi")] public int favoriteItems;
    [JsonProperty("ba")] public int boxAmount;
    [JsonProperty("tb")] public int totalBoxAmount;
    [OmitNull, JsonProperty("sl")] private bool? _inProgress;
    [OmitNull, JsonProperty("ds")] private bool? _dialogsShown;

    public bool inProgress
    {
        get => _inProgress ?? false;
        set => _inProgress = value ? true : null;
    }

    public bool dialogsShown
    {
        get => _dialogsShown ?? false;
        set => _dialogsShown = value ? true : null;
    }

    [JsonProperty("number")] private int oldRoomId { set => roomId = value; }

    [JsonProperty("isFullyOpen")] private bool oldIsFullyOpen { set => isFullyOpen = value; }

    [JsonProperty("openItems")] private Dictionary<string, int>? oldOpenItems { set => openItems = value; }

    [JsonProperty("isOpenedFirstTime")] private bool oldIsOpenedFirstTime { set => isOpenedFirstTime = value; }
}
