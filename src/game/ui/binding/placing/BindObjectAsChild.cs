namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Takes an object in, and destroys the one that it took in before.</summary>
public sealed class BindObjectAsChild : BindValue<SceneObject>
{
    private SceneObject? _currentChild;

    /// <inheritdoc/>
    protected override void show(SceneObject value)
    {
        if (value.isDestroyed)
            return;
        if (value != _currentChild)
            _currentChild?.destroy();
        value.transform.setParent(transform);
        _currentChild = value;
    }
}
