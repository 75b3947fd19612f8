namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Tints a text with its outline and shadow.</summary>
public sealed class BindRichTextVertexColor : BindValue<Color>
{
    /// <inheritdoc/>
    protected override void show(Color value)
    {
        if (get<Label>() is { } label)
            label.color = value;
    }
}
