using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Ui.Images;

/// <summary>Draws one variant of a piece of furniture.</summary>
public sealed class InsideVariantsPopup_ImagesCreator : BaseImagesCreator
{
    public void createImage(RoomItem_SpriteData spriteData, Transform parent) => addImageToContainer(parent, spriteData.view);

    public void createImage(RoomItem_SpriteData[] spritesData, Transform parent) => addLinkedComposition(parent, spritesData);
}
