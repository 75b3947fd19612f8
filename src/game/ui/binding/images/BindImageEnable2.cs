namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Draws the image or not.</summary>
public sealed class BindImageEnable2 : BindValue<object>
{
    /// <inheritdoc/>
    protected override void show(object value)
    {
        if (get<Image>() is { } image)
            image.enabled = value is bool isShown ? isShown : image.enabled;
    }
}
