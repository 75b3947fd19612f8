namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Gives a plain text a colour.</summary>
public sealed class BindTextColor : BindValue<Color>
{
    /// <inheritdoc/>
    protected override void show(Color value)
    {
        if (get<Label>() is { } label)
            label.faceColor = value;
    }
}
