using System.Numerics;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>
/// Hides the part of a new piece that is still above the field, so that it comes out from under the upper edge of its cell.
/// </summary>
public sealed class EntityAppearEffect : Component
{
    private const float HalfOfCellSize = 0.5f;
    private const float Shift = 0.041f;

    private readonly List<SpriteRenderer> _renderers = [];

    /// <summary>On the field, so that it holds when the window changes its size.</summary>
    private Vector2 _cutoffPosition;

    /// <summary>Starts with the piece at that place of the field, one cell above the one that it enters.</summary>
    public void enable(Vector3 cutOffPosition)
    {
        _cutoffPosition = new Vector2(cutOffPosition.X, cutOffPosition.Y - HalfOfCellSize + Shift);
        _renderers.Clear();
        sceneObject.getAllInChildren(_renderers, true);
        enabled = true;
        onAfterFrame();
    }

    public void disable()
    {
        if (!enabled)
            return;
        enabled = false;
        foreach (var renderer in _renderers)
            renderer.cutoffHeight = 0;
        _renderers.Clear();
    }

    protected override void onAfterFrame()
    {
        var edge = transform.parent!.toWorld(_cutoffPosition).Y;
        foreach (var renderer in _renderers)
            if (!renderer.isDestroyed && renderer.worldBounds is { height: > 0 } bounds)
                renderer.cutoffHeight = Math.Clamp((bounds.max.Y - edge) / bounds.height, 0, 1);
    }
}
