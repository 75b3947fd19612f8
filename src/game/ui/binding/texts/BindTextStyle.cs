namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Gives a text the one of several looks that a number chooses.</summary>
public sealed class BindTextStyle : BindValue<int>
{
    [Field] private List<string> _styles = [];

    /// <inheritdoc/>
    protected override void show(int value)
    {
        if (get<Label>() is { } label && value >= 0 && value < _styles.Count)
            label.style = _styles[value];
    }
}
