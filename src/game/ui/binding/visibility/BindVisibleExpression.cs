namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Shows an object while a condition over flags holds.</summary>
public sealed class BindVisibleExpression : BindExpression
{
    [Field] private SceneObject? target;

    /// <inheritdoc/>
    protected override void show(bool value) => (target ?? sceneObject).setActive(value);
}
