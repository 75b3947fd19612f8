using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>What the chooser needs of furniture whose variants are chains: the pictures by variant, then by their place in it.</summary>
public readonly record struct AssetItem_Linkedvariable_Data(
    IRoomItem? roomItem, RoomItemConfig config, Dictionary<int, Dictionary<int, RoomItem_SpriteData>> spritesToShow, int selectedVariant)
{
    public AssetItem_Linkedvariable_Data(AssetItem_LinkedVariative item)
        : this(item, item.config, item.getSpritesByLink(), item.getSelectedVariant())
    {
    }
}
