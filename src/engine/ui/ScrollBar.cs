using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows which part of something long is seen, and moves it when dragged.</summary>
public sealed class ScrollBar : Control, IDrag
{
    private float _grip;

    /// <summary>What is dragged; it stretches within its parent, the track.</summary>
    [Field] public Transform? handle { get; set; }

    /// <summary>Whether it stands upright.</summary>
    [Field] public bool isUpright { get; set; } = true;

    /// <summary>The place of the seen part, 0 at the left or bottom to 1.</summary>
    public float position { get; private set; }

    /// <summary>How much is seen, 0 to 1.</summary>
    public float part { get; private set; } = 1;

    /// <summary>Raised when the player moves it.</summary>
    public event Action<float>? onMoved;

    /// <summary>Shows another place. Where everything is in view, there is no bar.</summary>
    public void show(float newPosition, float newPart)
    {
        sceneObject.setActive(newPart < 0.999f);
        position = Math.Clamp(newPosition, 0, 1);
        part = Math.Clamp(newPart, 0.08f, 1);
        if (handle == null)
            return;
        var start = position * (1 - part);
        Vector2 min = handle.anchorMin, max = handle.anchorMax;
        min[axis] = start;
        max[axis] = start + part;
        handle.anchorMin = min;
        handle.anchorMax = max;
    }

    void IDrag.onDragPossible(PointerEvent pointer)
    {
        var at = placeOf(pointer) - position * (1 - part);
        // Beside the handle the press takes its middle there.
        _grip = at >= 0 && at <= part ? at : part / 2;
        move(pointer);
    }

    void IDrag.onDrag(PointerEvent pointer) => move(pointer);

    private int axis => isUpright ? 1 : 0;

    private void move(PointerEvent pointer)
    {
        if (!isUsable || part >= 1)
            return;
        var wanted = Math.Clamp((placeOf(pointer) - _grip) / (1 - part), 0, 1);
        if (wanted == position)
            return;
        show(wanted, part);
        onMoved?.Invoke(wanted);
    }

    private float placeOf(PointerEvent pointer)
    {
        var track = handle?.parent ?? transform;
        var space = track.rect;
        if (sceneObject.getInParent<Canvas>()?.camera is not { } camera || space.size[axis] <= 0)
            return 0;
        return (track.toLocal(camera.screenToWorld(pointer.position)) - space.min)[axis] / space.size[axis];
    }
}
