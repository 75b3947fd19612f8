namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Furniture whose pictures appear one after another, and all stay.</summary>
public sealed class AssetItem_Linked : AssetItem_WithSingleSpriteRow
{
    private bool _openImmediately;

    public override void openItem(int variance, bool openImmediately)
    {
        _openImmediately = openImmediately;
        base.openItem(0, openImmediately);
    }

    public override RoomItem_SpriteData[] getPicturesOf(int variant) => getSpritesData();

    protected override void onVariantOpened()
    {
        if (_variationsData.selected == _variationsData.sprites.Length - 1)
        {
            tellOfAppearance();
            return;
        }
        _variationsData.selected++;
        _variationsData.showSelected(_openImmediately);
    }
}
