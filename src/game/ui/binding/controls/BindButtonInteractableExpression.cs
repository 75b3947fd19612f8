namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Lets a button be pressed while a condition over flags holds.</summary>
public sealed class BindButtonInteractableExpression : BindExpression
{
    [Field] private Button? button;

    /// <inheritdoc/>
    protected override void show(bool value)
    {
        if ((button ?? get<Button>()) is { } pressed)
            pressed.interactable = value;
    }
}
