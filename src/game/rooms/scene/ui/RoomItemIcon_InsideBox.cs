using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui.Images;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>A piece of furniture that floats over its box. The first in the row can be picked; the others wait their turn.</summary>
public sealed class RoomItemIcon_InsideBox : RoomItemIcon
{
    public const string SHOW_FROM_BOX_ANIM_KEY = "showFromBox";
    public const string SHOW_CENTRAL_FROM_BOX_ANIM_KEY = "showCentralFromBox";
    public const string SHOW_CENTRAL_ICON_AS_FAVORITE_KEY = "showFavorite";
    public const string SHOW_SPECIAL_ITEM_NO_BOX = "showNoBox";

    private const float flyOutIconSpeed = 0.5f;
    private const float DELAY_BETWEEN_FLIES = 0.2f;

    private readonly InsideBoxImagesCreator _imagesCreator = new();

    [Field] private Animator _animator = null!;
    [Field] private SceneObject _lockedBackground = null!;
    [Field] private Button _buttonBackground = null!;
    [Field] private Transform _lockedImagesContainer = null!;
    [Field] private Transform _buttonImagesContainer = null!;
    [Field] private SceneObject _singleAnimated = null!;
    [Field] private Sprite? _favoriteFrame;

    private bool _isWanted;

    /// <summary>Its place in the row.</summary>
    public Vector3 finishPanelPosition { get; set; }

    public SceneObject iconContainer => _buttonImagesContainer.sceneObject;

    public void setup(RoomItemConfig config, RoomItem_SpriteData[] spritesData, IRoomItem roomItem, Sprite? customIcon)
    {
        setup(config);
        this.spritesData = spritesData;
        _imagesCreator.createImage(config, spritesData, _lockedImagesContainer, _buttonImagesContainer, customIcon);
        if (config.isFavorite || config.isSpecial)
            _buttonBackground.get<Image>()!.sprite = _favoriteFrame;
        _singleAnimated.setActive(roomItem is AssetItem_Basic && !config.isSpecial
            && RoomConfigHelper.getLastAssetItems(config, roomItem.roomConfig) is [var look, ..] && look.isAnimated()
            && (RoomServices.areAnimationsOnSale() || !look.isPaidAnimation()));
    }

    public override void show()
    {
        _isWanted = true;
        var index = transform.parent?.sceneObject.get<RoomItems_BoxPackagePanel>()?.getIconIndex(this) ?? -1;
        if (index < 0)
            return;
        _lockedBackground.setActive(index > 0);
        _buttonBackground.sceneObject.setActive(index == 0);
        if (index == 0)
            RoomServices.events.invoke(RoomSceneEvents.SET_ASSET_WORK_WITH, config);
        if (!RoomItems_BoxPackagePanel.FROM_BOX || !isActiveAndEnabled)
            _animator.setTrigger(triggerAt(index, GameVisualConstants.SHOW_TRIGGER_KEY));
        else
            run(flyOut(index));
    }

    /// <summary>Shows it in its new place, once all that move up in the row have done so.</summary>
    public void showAgain()
    {
        sceneObject.setActive(false);
        transform.parent!.sceneObject.setActive(true);
        GameSession.Instance!.run(comeBack());
    }

    public override void hide()
    {
        _isWanted = false;
        stopAllRoutines();
        _animator.setTrigger(GameVisualConstants.HIDE_TRIGGER_KEY);
    }

    public void hideEnded()
    {
        _lockedBackground.setActive(false);
        _buttonBackground.sceneObject.setActive(false);
    }

    public void ClickOnItem() => _buttonBackground.click.invoke();

    /// <summary>It comes and goes with its panel, so it needn't listen for dialogues.</summary>
    protected override void onEnabled()
    {
        if (_isWanted)
            show();
    }

    protected override void onDisabled() => Tween.killAll(transform);

    private string triggerAt(int index, string ofWaiting) =>
        index > 0 ? ofWaiting
        : config!.isSpecial ? SHOW_SPECIAL_ITEM_NO_BOX
        : config.isFavorite ? SHOW_CENTRAL_ICON_AS_FAVORITE_KEY
        : SHOW_CENTRAL_FROM_BOX_ANIM_KEY;

    private IEnumerator<Wait> flyOut(int index)
    {
        yield return Wait.seconds(index * DELAY_BETWEEN_FLIES);
        _animator.setTrigger(triggerAt(index, SHOW_FROM_BOX_ANIM_KEY));
        transform.tweenLocalPosition(finishPanelPosition, flyOutIconSpeed).ease(Ease.InQuad);
    }

    private IEnumerator<Wait> comeBack()
    {
        yield return Wait.endOfFrame;
        if (isDestroyed)
            yield break;
        _isWanted = false;
        sceneObject.setActive(true);
        show();
    }
}
