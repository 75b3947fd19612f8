namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Fills the image up to a share.</summary>
public sealed class BindImageFillAmount : BindValue<float>
{
    /// <inheritdoc/>
    protected override void show(float value)
    {
        if (get<Image>() is { } image)
            image.fillAmount = value;
    }
}
