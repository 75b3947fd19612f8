namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Shows an object while a flag is set, or while it is not.</summary>
public sealed class BindVisible2 : BindValue<bool>
{
    [Field] private bool _inversed;
    [Field] private SceneObject? target;

    /// <inheritdoc/>
    protected override void show(bool value) => (target ?? sceneObject).setActive(value != _inversed);
}
