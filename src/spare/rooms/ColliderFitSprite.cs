using System.Numerics;

namespace Velmora.Spare.Rooms;

/// <summary>Gives the collider on its object the size of the picture there, and goes. No room has it today.</summary>
public sealed class ColliderFitSprite : Component
{
    protected override void onFrame()
    {
        if (get<SpriteRenderer>() is not { } picture || get<BoxCollider>() is not { } collider)
            return;
        (collider.offset, collider.size) = (Vector2.Zero, picture.worldBounds.size);
        destroy();
    }
}
