using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Sound;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene;

/// <summary>The drawing of the finished room, which is rolled out over it.</summary>
public sealed partial class RoomPrefab
{
    private const int kFrontSortingOrder = 3;
    private const int kUsualSortingOrder = 1;
    private const int kBluePrintChildrensSortingOrder = 2;
    private const float SHORTEST_ROLLING = 0.6f;

    private IBlueprintAnimationController? _blueprintAnimation;
    private object? _comingBlueprint;

    /// <summary>Null for a room without a blueprint.</summary>
    public List<SpriteRenderer>? bluePrint { get; private set; }

    public void showBlueprint(float duration) => rollOutWithPictures(duration).forget();

    public void hideBlueprint()
    {
        var isComing = _comingBlueprint != null;
        _comingBlueprint = null;
        if (_blueprintAnimation == null || isComing && !bluePrint!.Exists(static strip => strip.enabled))
            return;
        // One that was there at once is rolled up all the same.
        _blueprintAnimation.duration = Math.Max(_blueprintAnimation.duration, SHORTEST_ROLLING);
        _blueprintAnimation.hideBlueprintAnimation(() => switchBlueprint(false));
        SoundManager.play(UISoundKeys.BLUEPRINT_CLOSE);
    }

    private async Task rollOutWithPictures(float duration)
    {
        if (_blueprintAnimation == null)
            return;
        var coming = _comingBlueprint = new object();
        await Sprites.prepare(bluePrint!.Select(static strip => strip.sprite));
        if (isDestroyed || coming != _comingBlueprint)
            return;
        _comingBlueprint = null;
        _blueprintAnimation.duration = duration;
        switchBlueprint(true);
        _blueprintAnimation.showBlueprintAnimation(null);
        SoundManager.play(UISoundKeys.BLUEPRINT_OPEN);
    }

    private static SceneObject makeMask(SceneObject holder, Rect area)
    {
        var mask = new SceneObject("BlueprintMask", holder.transform, active: false) { layer = holder.layer }.add<SpriteMask>();
        mask.sprite = Sprites.load(ApplicationConstants.MISC_ELEMENTS_FOLDER + "blueprintMask")!;
        mask.isCustomRangeActive = true;
        (mask.frontSortingLayer, mask.frontSortingOrder) = (SortingLayer.UI, kFrontSortingOrder);
        (mask.backSortingLayer, mask.backSortingOrder) = (SortingLayer.UI, kUsualSortingOrder);
        mask.transform.localScale = new Vector3(area.size / mask.sprite.size, 1);
        return mask.sceneObject;
    }

    /// <summary>
    /// Their places are rounded in the package. A pixel whose middle lies in the gap that this leaves would show the room.
    /// </summary>
    private static void joinStrips(List<SpriteRenderer> strips)
    {
        foreach (var (left, right) in strips.Zip(strips.Skip(1)))
            right.transform.position += new Vector3(left.worldBounds.max.X - right.worldBounds.min.X, 0, 0);
    }

    private void createBluePrint()
    {
        if (sceneObject.child(RoomConstants.BLUEPRINT_KEY) is not { activeSelf: true } holder)
            return;
        bluePrint = holder.getAllInChildren<SpriteRenderer>();
        joinStrips(bluePrint);
        var area = new Rect();
        foreach (var strip in bluePrint)
        {
            (strip.maskInteraction, strip.sortingOrder) = (MaskInteraction.VisibleInsideMask, kBluePrintChildrensSortingOrder);
            area = area.union(strip.worldBounds);
        }
        switchBlueprint(false);
        _blueprintAnimation = new BlueprintAnimationController(holder, makeMask(holder, area), area);
    }

    private void switchBlueprint(bool isOn) => bluePrint!.ForEach(strip => strip.enabled = isOn);
}
