using System.Numerics;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Finds what lies below the object of a piece of furniture.</summary>
public static class AssetItemUtils
{
    /// <summary>The picture that stands for a variant on buttons. Without a transform, the furniture is looked for in the scene.</summary>
    public static Sprite? findCustomIcon(string id, int variant, Transform? transform = null)
    {
        var name = $"{RoomConstants.CUSTOM_ICON_UNDERLINE_KEY}{id}_{variant}";
        var item = transform?.sceneObject ?? World.current.find(id);
        return item?.getAllInChildren<SpriteRenderer>(includeInactive: true).Find(renderer => renderer.name == name)?.sprite;
    }

    /// <summary>The picture that stands for a variant on buttons, where the description says that it is used.</summary>
    public static Sprite? getCustomIcon(RoomItemConfig config, int variant, Transform? transform) =>
        config.useCustomIcons.GetValueOrDefault(variant) ? findCustomIcon(config.id, variant, transform) : null;

    public static Animator? findAnimatorToPlayAnimationOfAnimatedAsset(Transform picture) =>
        picture.sceneObject.getAllInChildren<Animator>(includeInactive: true)
            .Find(animator => animator.hasParameter(AnimatedAssetConstants.ENABLE_ANIMATION_TRIGGER));

    /// <summary>Where an icon floats over a piece of furniture, below its object.</summary>
    public static Vector3 getIconPlace(AssetItem item)
    {
        Vector2 place = item.config.variantIconPosition;
        return place.LengthSquared() >= 1e-10f
            ? new Vector3(place, 0)
            : item.getPicturesOf(Math.Max(0, item.getSelectedVariant()))[^1].transComp.localPosition;
    }

    internal static List<Transform> children(this Transform parent) => [.. Enumerable.Range(0, parent.childCount).Select(parent.child)];
}
