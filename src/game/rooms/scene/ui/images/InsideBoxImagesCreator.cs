using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui.Images;

/// <summary>Draws a piece of furniture that floats over its box, as it waits and as it can be picked.</summary>
public sealed class InsideBoxImagesCreator : BaseImagesCreator
{
    public void createImage(RoomItemConfig config, RoomItem_SpriteData[] spritesData, Transform lockedContainer, Transform buttonContainer,
        Sprite? customIcon = null)
    {
        addImage(config, spritesData, lockedContainer, customIcon);
        addImage(config, spritesData, buttonContainer, customIcon);
    }
}
