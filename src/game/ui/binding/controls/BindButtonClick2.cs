namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Runs a command when the button is pressed.</summary>
public sealed class BindButtonClick2 : BindView
{
    [Field] private string commandName = "";

    /// <inheritdoc/>
    public override void init()
    {
        if (get<Button>() is not { } button)
            return;
        button.click.remove(onClick);
        button.click.add(onClick);
    }

    private void onClick() => runButtonCommand(commandName);
}
