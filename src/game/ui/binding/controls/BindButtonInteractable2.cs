namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Lets the button be pressed while a flag is set, or while it is not.</summary>
public sealed class BindButtonInteractable2 : BindValue<bool>
{
    [Field] private bool _inversed;

    /// <inheritdoc/>
    protected override void show(bool value)
    {
        if (get<Button>() is { } button)
            button.interactable = value != _inversed;
    }
}
