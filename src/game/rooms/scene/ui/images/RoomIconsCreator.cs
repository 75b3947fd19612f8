using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui.Images;

/// <summary>Draws a piece of furniture for a list, by its icon where it has one.</summary>
public sealed class RoomIconsCreator : BaseImagesCreator
{
    public void createImage(RoomItemConfig config, RoomItem_SpriteData[] spritesData, Transform container) =>
        addImage(config, spritesData, container, AssetItemUtils.getCustomIcon(config, 0, spritesData.FirstOrDefault()?.transComp.parent));
}
