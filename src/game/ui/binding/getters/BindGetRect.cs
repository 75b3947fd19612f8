namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>Tells a context its element.</summary>
public sealed class BindGetRect : BindGetter
{
    [Field] private SceneObject? target;

    /// <inheritdoc/>
    protected override Delegate getter() =>
        () => isDestroyed || (target ?? sceneObject) is not { isDestroyed: false } shown ? null : shown.transform;

    /// <inheritdoc/>
    protected override Delegate getterOfNothing() => static () => (Transform?)null;
}
