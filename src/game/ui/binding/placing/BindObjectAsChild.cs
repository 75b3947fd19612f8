namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Takes an object in, and destroys the one that it took in before.</summary>
public sealed class BindObjectAsChild : BindValue<SceneObject>
{
    /// <summary>With false it keeps its own place and scale, which then count from here.</summary>
    [Field] private bool _keepsWorldPlace = true;

    private SceneObject? _currentChild;

    /// <inheritdoc/>
    protected override void show(SceneObject value)
    {
        if (value.isDestroyed)
            return;
        if (value != _currentChild)
            _currentChild?.destroy();
        value.transform.setParent(transform, _keepsWorldPlace);
        _currentChild = value;
    }
}
