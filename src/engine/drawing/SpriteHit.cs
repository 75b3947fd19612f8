using System.Numerics;

namespace Velmora.Engine;

/// <summary>Tells whether a point of the world lies on the painted part of a sprite.</summary>
internal static class SpriteHit
{
    internal static bool test(Drawable drawable, Sprite? sprite, Rect place, Vector2 worldPoint, bool flipX = false, bool flipY = false)
    {
        if (sprite == null || !Matrix3x2.Invert(drawable.transform.worldMatrix, out var inverse))
            return false;
        var at = (Vector2.Transform(worldPoint, inverse) - place.min) / place.size;
        return sprite.isSolidAt(new Vector2(flipX ? 1 - at.X : at.X, flipY ? 1 - at.Y : at.Y));
    }
}
