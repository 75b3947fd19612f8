namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Makes a group of elements more or less opaque.</summary>
public sealed class BindGroupAlpha : BindValue<float>
{
    /// <inheritdoc/>
    protected override void show(float value)
    {
        if (get<CanvasGroup>() is { } group)
            group.alpha = value;
    }
}
