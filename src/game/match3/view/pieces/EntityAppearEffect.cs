using Velmora.Engine;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>Hides the part of a new piece that is still above the field, so that it comes out from under the upper edge of its cell.</summary>
public sealed class EntityAppearEffect : Component
{
    private const float HALF_OF_CELL_SIZE = 0.5f;
    private const float SHIFT = 0.041f;

    private readonly List<SpriteRenderer> _renderers = [];
    private float _edge;

    /// <summary>Starts with the piece where it is, one cell above the one that it enters.</summary>
    public void enable()
    {
        _edge = transform.localPosition.Y - HALF_OF_CELL_SIZE + SHIFT;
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
        foreach (var renderer in _renderers)
        {
            var bounds = renderer.localBounds;
            if (bounds.height > 0)
                renderer.cutoffHeight = Math.Clamp((transform.localPosition.Y + bounds.max.Y - _edge) / bounds.height, 0, 1);
        }
    }
}
