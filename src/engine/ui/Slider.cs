using System.Numerics;

namespace Velmora.Engine;

/// <summary>A value between two ends that is set by dragging; without interaction, a progress bar.</summary>
public sealed class Slider : Control, IDrag
{
    private float _value;
    private float _wanted;
    private float _min;
    private float _max = 1;

    /// <summary>The lowest value.</summary>
    [Field] public float min { get => _min; set { _min = value; turn(_wanted, true); } }

    /// <summary>The highest value.</summary>
    [Field] public float max { get => _max; set { _max = value; turn(_wanted, true); } }

    /// <summary>Whether only whole numbers count.</summary>
    [Field] public bool isWhole { get; set; }

    /// <summary>The value. Raises <see cref="changed"/> only when it differs.</summary>
    [Field] public float value { get => _value; set => turn(value, true); }

    /// <summary>Whether it grows upwards instead of to the right.</summary>
    [Field] public bool isUpright { get; set; }

    /// <summary>Whether it grows to the left or downwards.</summary>
    [Field] public bool isReversed { get; set; }

    /// <summary>What stretches from the beginning to the value, within its parent; an image that fills up is filled instead.</summary>
    [Field] public Transform? fill { get; set; }

    /// <summary>What stands at the value, within its parent.</summary>
    [Field] public Transform? handle { get; set; }

    /// <summary>Raised with the new value.</summary>
    [Field] public SceneEvent<float> changed { get; } = new();

    /// <summary>How far the value is from min to max, 0 to 1.</summary>
    public float share
    {
        get => _max > _min ? Math.Clamp((_value - _min) / (_max - _min), 0, 1) : 0;
        set => this.value = _min + (_max - _min) * value;
    }

    /// <summary>Sets the value without telling anybody.</summary>
    public void setQuietly(float newValue) => turn(newValue, false);

    /// <inheritdoc/>
    public override void onPointerDown(PointerEvent pointer)
    {
        base.onPointerDown(pointer);
        if (isUsable)
            follow(pointer);
    }

    void IDrag.onDrag(PointerEvent pointer)
    {
        if (isUsable)
            follow(pointer);
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        base.onEnabled();
        show();
    }

    private void follow(PointerEvent pointer)
    {
        var track = handle?.parent ?? fill?.parent ?? transform;
        if (sceneObject.getInParent<Canvas>()?.camera is not { } camera)
            return;
        var space = track.rect;
        var axis = isUpright ? 1 : 0;
        if (space.size[axis] <= 0)
            return;
        var at = (track.toLocal(camera.screenToWorld(pointer.position)) - space.min)[axis] / space.size[axis];
        share = Math.Clamp(isReversed ? 1 - at : at, 0, 1);
    }

    private void turn(float wanted, bool tells)
    {
        // Kept, since the ends may move later: in files they may stand behind the value.
        _wanted = wanted;
        var next = Math.Clamp(isWhole ? MathF.Round(wanted) : wanted, Math.Min(_min, _max), Math.Max(_min, _max));
        var differs = next != _value;
        _value = next;
        show();
        if (differs && tells && isLive)
            changed.invoke(next);
    }

    private void show()
    {
        var axis = isUpright ? 1 : 0;
        var at = isReversed ? 1 - share : share;
        if (handle != null)
        {
            handle.anchorMin = with(handle.anchorMin, axis, at);
            handle.anchorMax = with(handle.anchorMax, axis, at);
        }
        if (fill == null)
            return;
        if (fill.sceneObject.get<Image>() is { type: ImageType.Filled } image)
        {
            image.fillAmount = share;
            return;
        }
        fill.anchorMin = with(fill.anchorMin, axis, isReversed ? at : 0);
        fill.anchorMax = with(fill.anchorMax, axis, isReversed ? 1 : at);
    }

    private static Vector2 with(Vector2 vector, int axis, float part)
    {
        vector[axis] = part;
        return vector;
    }
}
