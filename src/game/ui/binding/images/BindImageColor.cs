namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Gives the image a colour.</summary>
public sealed class BindImageColor : BindValue<Color>
{
    /// <inheritdoc/>
    protected override void show(Color value)
    {
        if (get<Image>() is { } image)
            image.color = value;
    }
}
