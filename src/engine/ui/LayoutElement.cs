namespace Velmora.Engine;

/// <summary>Says how large an object wants to be, over the heads of its other components. Negative numbers leave it to them.</summary>
public sealed class LayoutElement : Component, ILayoutElement
{
    private bool _ignoreLayout;
    private float _minWidth = -1;
    private float _minHeight = -1;
    private float _preferredWidth = -1;
    private float _preferredHeight = -1;
    private float _flexibleWidth = -1;
    private float _flexibleHeight = -1;

    /// <summary>Whether the group around it leaves this object alone.</summary>
    [Field] public bool ignoreLayout { get => _ignoreLayout; set => set(ref _ignoreLayout, value); }

    /// <summary>The least width.</summary>
    [Field] public float minWidth { get => _minWidth; set => set(ref _minWidth, value); }

    /// <summary>The least height.</summary>
    [Field] public float minHeight { get => _minHeight; set => set(ref _minHeight, value); }

    /// <summary>The width where there is space enough.</summary>
    [Field] public float preferredWidth { get => _preferredWidth; set => set(ref _preferredWidth, value); }

    /// <summary>The height where there is space enough.</summary>
    [Field] public float preferredHeight { get => _preferredHeight; set => set(ref _preferredHeight, value); }

    /// <summary>The share of the width that is left over.</summary>
    [Field] public float flexibleWidth { get => _flexibleWidth; set => set(ref _flexibleWidth, value); }

    /// <summary>The share of the height that is left over.</summary>
    [Field] public float flexibleHeight { get => _flexibleHeight; set => set(ref _flexibleHeight, value); }

    /// <inheritdoc/>
    public LayoutSize measure(int axis) => axis == 0
        ? new LayoutSize(_minWidth, _preferredWidth, _flexibleWidth)
        : new LayoutSize(_minHeight, _preferredHeight, _flexibleHeight);

    /// <inheritdoc/>
    protected internal override void onEnabled() => World.current.layout.changed(transform);

    /// <inheritdoc/>
    protected internal override void onDisabled() => World.current.layout.changed(transform);

    private void set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        if (sceneObject != null! && isActiveAndEnabled)
            World.current.layout.changed(transform);
    }
}
