using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How far the player has furnished one room. The longer names are those of older saves.</summary>
[KeepsUnknown]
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

    [JsonIgnore] public bool roomCompleted => isFullyOpen;

    [JsonIgnore] public List<string> ViewedItems => viewedItems ??= [];

    [JsonProperty("number")] private int oldRoomId { set => roomId = value; }

    [JsonProperty("isFullyOpen")] private bool oldIsFullyOpen { set => isFullyOpen = value; }

    [JsonProperty("openItems")] private Dictionary<string, int>? oldOpenItems { set => openItems = value; }

    [JsonProperty("isOpenedFirstTime")] private bool oldIsOpenedFirstTime { set => isOpenedFirstTime = value; }

    /// <summary>An error for an item that is open already. Pictures are never entered.</summary>
    public void addToOpenItems(RoomItemConfig itemConfig, int variant)
    {
        if (isPicture(itemConfig))
            return;
        (openItems ??= []).Add(itemConfig.id, variant);
        if (itemConfig.isFavorite)
            favoriteItems++;
    }

    public void addToViewedItems(RoomItemConfig itemConfig)
    {
        if (!isPicture(itemConfig))
            ViewedItems.Add(itemConfig.id);
    }

    public bool isViewed(RoomItemConfig itemConfig) => ViewedItems.Contains(itemConfig.id);

    public bool isBought(string id, int variant) => boughtItems.Exists(item => item.id == id && item.variant == variant);

    /// <summary>False for a variant that was bought before.</summary>
    public bool addBoughtItem(string id, int price, int variant)
    {
        if (isBought(id, variant))
            return false;
        boughtItems.Add(new BoughtRoomItemInfo { id = id, price = price, variant = variant });
        return true;
    }

    public void addSpecialItem(string id, int index)
    {
        if (!isSpecialItemUnlocked(id))
            specialItemsWon.Add(new SpecialItemSaveData { specialItemID = id, index = index });
    }

    public bool isSpecialItemUnlocked(string id) => specialItemsWon.Exists(item => item.specialItemID == id);

    public bool isSpecialItemUnlocked(int index) => specialItemsWon.Exists(item => item.index == index);

    public bool hasOpenedItems() => isFullyOpen || openItems is { Count: > 0 };

    /// <summary>Empties the room. What was paid is not given back.</summary>
    public void resetProgress()
    {
        isOpenedFirstTime = isFullyOpen = dialogsShown = inProgress = false;
        (openItems ??= []).Clear();
        ViewedItems.Clear();
        boughtItems.Clear();
        specialItemsWon.Clear();
        favoriteItems = 0;
    }

    private static bool isPicture(RoomItemConfig item) => item.id.Contains(RoomConstants.SPRITE_UNDERLINE_KEY);
}
