using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>The pictures of a piece of furniture in a row, and which of them is selected.</summary>
public sealed class RoomItem_SingleRowVariantsData
{
    public Action<int>? selectedVariantChanged;

    /// <summary>Called when a picture has appeared.</summary>
    public Action? variantOpened;

    public bool isMultiplySprites { get; private set; }

    public RoomItem_SpriteData[] sprites { get; private set; } = [];

    public int selected
    {
        get;
        set
        {
            field = value;
            if (value >= 0)
                selectedVariantChanged?.Invoke(value);
        }
    } = -1;

    public void setup(int childCount) => (isMultiplySprites, sprites) = (childCount > 1, new RoomItem_SpriteData[childCount]);

    public void addSpriteData(Transform child, int ind) => sprites[ind] = new RoomItem_SpriteData(child, variantOpened);

    public void setupSprite(int ind) => sprites[ind].setup();

    public void showSelected(bool isImmediate) => sprites[selected].show(isImmediate);

    public void deactivateAll() => Array.ForEach(sprites, sprite => sprite.setActiveState(false));

    /// <summary>Where the picture after the selected one stands, which is the next to appear; after the last, the first.</summary>
    public Vector3 getSelectedSpritePosition() => (sprites.ElementAtOrDefault(selected + 1) ?? sprites[0]).transComp.position;
}
