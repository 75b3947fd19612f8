using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>What the chooser needs of furniture with one picture a variant.</summary>
public readonly record struct AssetItem_Variable_Data(
    IRoomItem? roomItem, RoomItemConfig config, RoomItem_SpriteData[] spritesToShow, int selectedVariant)
{
    public AssetItem_Variable_Data(AssetItem_Variable item)
        : this(item, item.config, item.getVariantsData().sprites, item.getSelectedVariant())
    {
    }
}
