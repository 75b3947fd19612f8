namespace Velmora.Engine;

/// <summary>The base of all components that arrange: they take part only while they are switched on.</summary>
public abstract class LayoutController : Component, ILayoutController
{
    /// <summary>Asks for a new arrangement before the next place or size is read.</summary>
    public void markChanged()
    {
        if (isActiveAndEnabled)
            World.current.layout.changed(transform);
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        transform.layoutControllers++;
        markChanged();
    }

    /// <inheritdoc/>
    protected internal override void onDisabled()
    {
        transform.layoutControllers--;
        World.current.layout.changed(transform);
    }

    void ILayoutController.arrange(int axis) => arrange(axis);

    /// <summary>Sets sizes and places along one axis: 0 across, 1 up.</summary>
    protected abstract void arrange(int axis);

    /// <summary>Stores a setting and asks for a new arrangement where it differs.</summary>
    protected void set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (sceneObject != null!)
            markChanged();
    }
}
