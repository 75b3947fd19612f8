using System.Numerics;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Furniture with looks to choose from, each a chain of pictures that appear one after another.</summary>
public sealed class AssetItem_LinkedVariative : AssetItem, IAnimatedAsset
{
    private readonly RoomItem_LinkedVariativeData _variantsData = new();
    private readonly AssetAnimation _animation;
    private RoomItemIcon_ItemHaveVariants? _variantsIcon;
    private bool _openImmediately;

    public AssetItem_LinkedVariative() =>
        _animation = new AssetAnimation(this,
            () => makeIcon<RoomItemIcon_SingleAnimatedItem>(RoomItemIcon_SingleAnimatedItem.NAME, parentObj.transform));

    /// <summary>The pictures by variant, then by their place in its chain.</summary>
    public Dictionary<int, Dictionary<int, RoomItem_SpriteData>> getSpritesByLink() =>
        Enumerable.Range(0, config.nextItems.Count)
            .ToDictionary(variant => variant, variant => getPicturesOf(variant).Index().ToDictionary());

    public void enableAnimation() => _animation.enable();

    public override void openItem(int variance, bool openImmediately)
    {
        removeItemIcon();
        _openImmediately = openImmediately;
        _variantsData.deactivateAll();
        isAppearing = true;
        _variantsData.selectedLink = 0;
        _variantsData.selectedVariant = variance >= 0 && variance < config.nextItems.Count ? variance : 0;
        _variantsData.showSelected(config, roomConfig, openImmediately);
    }

    public override bool isItemOpened() => _variantsData.selectedVariant != -1;

    public override int getSelectedVariant() => _variantsData.selectedVariant;

    public override SceneObject? getSelectedItem() => _variantsData.sprites[_variantsData.getSelectedSpriteName(config, roomConfig)].view;

    public override Vector3 getItemSpritePosition() => _variantsData.getFirstLinkSpritePosition(config, roomConfig);

    public override RoomItem_SpriteData[] getSpritesData() => _variantsData.getLinkedSprites(config, roomConfig);

    public override RoomItem_SpriteData[] getPicturesOf(int variant) =>
        [.. RoomConfigHelper.getSpritesInALink(config, roomConfig, variant).Select(picture => _variantsData.sprites[picture.id])];

    public override void showVariantsIcon()
    {
        if (!_variantsData.isMultiplySprites)
            return;
        _variantsIcon ??= makeIcon<RoomItemIcon_ItemHaveVariants>(RoomItemIcon_ItemHaveVariants.NAME, parentObj.transform);
        _variantsIcon.standOver(this);
    }

    public override void hideVariantsIcon() => _variantsIcon?.hide();

    public override void showAnimatedIcon() => _animation.showIcon();

    public override void hideAnimatedIcon() => _animation.hideIcon();

    public override void setViewedEffect(bool viewed) => _variantsIcon?.setViewed(viewed);

    protected override void setupVariationsData(List<Transform> pictures)
    {
        _variantsData.selectedVariantChanged = _ => itemPosition = getSelectedItem()!.transform.position;
        _variantsData.linkOpened = onLinkOpened;
        _variantsData.setup(pictures.Count);
        pictures.ForEach(_variantsData.addSprite);
    }

    private void onLinkOpened()
    {
        if (_variantsData.selectedLink < _variantsData.linkLength - 1)
        {
            _variantsData.selectedLink++;
            _variantsData.showSelected(config, roomConfig, _openImmediately);
            return;
        }
        raiseOpened();
        tellOfAppearance();
    }
}
