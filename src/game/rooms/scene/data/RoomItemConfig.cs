using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>One box, piece of furniture or picture of a room's description.</summary>
public sealed class RoomItemConfig
{
    public int id_int_hash;
    public string id = "";
    public string name = "";
    public string path = "";
    public int openAt;
    public RoomItemType itemType;

    /// <summary>The price class of a box.</summary>
    public RoomItemSubType itemSubType;

    /// <summary>The first leads on through the room; for furniture each is the first picture of a variant.</summary>
    [OmitNull] public List<string> nextItems = [];

    /// <summary>Where its palette floats; at zero, over the picture that is shown.</summary>
    public SimpleVectorFloat? variantIconPosition;

    public bool isVariantPopupAtop;
    [OmitNull, JsonProperty("unlockAnimationPopupTop")] private bool? _unlockAnimationPopupTop;
    public RoomItemRenderType renderType;
    [OmitNull, JsonProperty("varItemPrice")] private VariativeItemPrice? _varItemPrice;
    [OmitNull, JsonProperty("itemReward")] private RoomAssetReward? _itemReward;
    [OmitNull, JsonProperty("isFavorite")] private bool? _isFavorite;
    [OmitNull, JsonProperty("isSpecial")] private bool? _isSpecial;

    /// <summary>By variant: whether it has a picture of its own for buttons.</summary>
    [OmitNull] public Dictionary<int, bool> useCustomIcons = [];

    private bool _hasHash;

    [JsonIgnore]
    public bool unlockAnimationPopupTop
    {
        get => _unlockAnimationPopupTop ?? false;
        set => _unlockAnimationPopupTop = value ? true : null;
    }

    [JsonIgnore]
    public bool isFavorite
    {
        get => _isFavorite ?? false;
        set => _isFavorite = value ? true : null;
    }

    /// <summary>Whether it is won in a special level.</summary>
    [JsonIgnore]
    public bool isSpecial
    {
        get => _isSpecial ?? false;
        set => _isSpecial = value ? true : null;
    }

    [JsonIgnore]
    public VariativeItemPrice variativeItemPrice
    {
        get => _varItemPrice ?? VariativeItemPrice.FREE;
        set => _varItemPrice = value == VariativeItemPrice.FREE ? null : value;
    }

    [JsonIgnore]
    public RoomAssetReward itemReward
    {
        get => _itemReward ?? RoomAssetReward.NONE;
        set => _itemReward = value == RoomAssetReward.NONE ? null : value;
    }

    [OmitNull, JsonProperty("variativeItemPrice")] private VariativeItemPrice? longPriceKey { set => _varItemPrice = value; }

    /// <summary>A number for an id that is the same in every run.</summary>
    public static int hashOf(string id)
    {
        var hash = 2166136261;
        foreach (var letter in id)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    public void initID()
    {
        if (!_hasHash)
            (id_int_hash, _hasHash) = (hashOf(id), true);
    }

    public bool isBox() => id.Contains(RoomConstants.BOX_UNDERLINE_KEY);

    public bool isAsset() => id.Contains(RoomConstants.ASSET_UNDERLINE_KEY);

    /// <summary>Whether its type is one of the four kinds of furniture.</summary>
    public bool hasAssetType() => itemType is >= RoomItemType.ASSET_BASIC and <= RoomItemType.ASSET_LINKED_AND_VARIATIVE;

    public bool isVariative() => itemType is RoomItemType.ASSET_VARIATIVE or RoomItemType.ASSET_LINKED_AND_VARIATIVE;

    public bool isAnimated() => renderType == RoomItemRenderType.Animated;

    /// <summary>Whether it is a variant that moves, and has to be bought for that.</summary>
    public bool isPaidAnimation() => isAnimated() && variativeItemPrice != VariativeItemPrice.FREE;

    public bool hasReward() => _itemReward != null;

    public void reconnect(RoomItemConfig oldItem, RoomItemConfig newItem)
    {
        if (!nextItems.Contains(newItem.id))
            nextItems.Add(newItem.id);
        removeNextItem(oldItem);
    }

    public void removeNextItem(RoomItemConfig oldItem) => nextItems.RemoveAll(next => next == oldItem.id);
}
