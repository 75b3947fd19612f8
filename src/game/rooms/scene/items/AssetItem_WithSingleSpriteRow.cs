using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Furniture whose pictures are counted by their place under its object.</summary>
public abstract class AssetItem_WithSingleSpriteRow : AssetItem
{
    protected readonly RoomItem_SingleRowVariantsData _variationsData = new();

    public override void openItem(int variance, bool openImmediately)
    {
        removeItemIcon();
        _variationsData.deactivateAll();
        isAppearing = true;
        _variationsData.selected = variance >= 0 && variance < _variationsData.sprites.Length ? variance : 0;
        _variationsData.showSelected(openImmediately);
    }

    public override bool isItemOpened() => _variationsData.selected != -1;

    public override int getSelectedVariant() => _variationsData.selected;

    public override Vector3 getItemSpritePosition() => _variationsData.getSelectedSpritePosition();

    public override RoomItem_SpriteData[] getSpritesData() => _variationsData.sprites;

    public override RoomItem_SpriteData[] getPicturesOf(int variant) => [.. _variationsData.sprites.Skip(variant).Take(1)];

    protected override void setupVariationsData(List<Transform> pictures)
    {
        _variationsData.selectedVariantChanged = onSelectedVariantChanged;
        _variationsData.variantOpened = onVariantOpened;
        _variationsData.setup(pictures.Count);
        for (var i = 0; i < pictures.Count; i++)
        {
            _variationsData.addSpriteData(pictures[i], i);
            _variationsData.setupSprite(i);
        }
    }

    protected virtual void onSelectedVariantChanged(int index) =>
        itemPosition = (_variationsData.sprites.ElementAtOrDefault(index) ?? _variationsData.sprites[0]).transComp.position;

    protected virtual void onVariantOpened()
    {
        raiseOpened();
        tellOfAppearance();
    }
}
