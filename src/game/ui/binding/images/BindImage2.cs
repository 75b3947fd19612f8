namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Shows a picture.</summary>
public sealed class BindImage2 : BindValue<Sprite>
{
    /// <inheritdoc/>
    protected override void show(Sprite value)
    {
        if (get<Image>() is { } image)
            image.sprite = value;
    }
}
