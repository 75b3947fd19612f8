using System.Numerics;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>The pictures of a piece of furniture whose variants are chains, and how far the selected chain has appeared.</summary>
public sealed class RoomItem_LinkedVariativeData
{
    public Action<int>? selectedVariantChanged;

    /// <summary>Called when a picture has appeared.</summary>
    public Action? linkOpened;

    public bool isMultiplySprites { get; private set; }

    public Dictionary<string, RoomItem_SpriteData> sprites { get; private set; } = [];

    public int selectedVariant
    {
        get;
        set
        {
            field = value;
            if (value != -1)
                selectedVariantChanged?.Invoke(value);
        }
    } = -1;

    public int selectedLink { get; set; }

    public int linkLength { get; set; }

    public void setup(int childCount) => (isMultiplySprites, sprites) = (childCount > 1, []);

    public void addSprite(Transform child) => (sprites[child.sceneObject.name] = new RoomItem_SpriteData(child, linkOpened)).setup();

    /// <summary>The selected variant; the first while none is.</summary>
    public int checkOnClosedItem() => Math.Max(0, selectedVariant);

    public void showSelected(RoomItemConfig assetItem, RoomConfig config, bool isImmediate) =>
        sprites[getSelectedSpriteName(assetItem, config)].show(isImmediate);

    public void countLinkedLength(List<RoomItemConfig> linkList)
    {
        if (linkLength == 0)
            linkLength = linkList.Count;
    }

    public void deactivateAll() => Array.ForEach(getAllSpritesAsArray(), sprite => sprite.setActiveState(false));

    public RoomItem_SpriteData[] getLinkedSprites(RoomItemConfig assetItem, RoomConfig config) =>
        [.. linkOf(assetItem, config).Take(linkLength).Select(picture => sprites[picture.id])];

    public RoomItem_SpriteData[] getAllSpritesAsArray() => [.. sprites.Values];

    /// <summary>A chain that is shorter than the others repeats its last picture.</summary>
    public string getSelectedSpriteName(RoomItemConfig assetItem, RoomConfig config) =>
        linkOf(assetItem, config).Take(selectedLink + 1).Last().id;

    public Vector3 getFirstLinkSpritePosition(RoomItemConfig assetItem, RoomConfig config) =>
        sprites[linkOf(assetItem, config)[0].id].transComp.position;

    private List<RoomItemConfig> linkOf(RoomItemConfig assetItem, RoomConfig config)
    {
        var link = RoomConfigHelper.getSpritesInALink(assetItem, config, checkOnClosedItem());
        countLinkedLength(link);
        return link;
    }
}
