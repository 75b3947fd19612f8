namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>Tells a context its image.</summary>
public sealed class BindGetImage : BindGetter
{
    [Field] private SceneObject? target;

    /// <inheritdoc/>
    protected override Delegate getter() => () => (target ?? sceneObject).get<Image>();

    /// <inheritdoc/>
    protected override Delegate getterOfNothing() => static () => (Image?)null;
}
