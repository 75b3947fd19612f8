namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Gives the letters of a text a colour; outline and shadow stay.</summary>
public sealed class BindRichTextColor : BindValue<Color>
{
    /// <inheritdoc/>
    protected override void show(Color value)
    {
        if (get<Label>() is { } label)
            label.faceColor = value;
    }
}
