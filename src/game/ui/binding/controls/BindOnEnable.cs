namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Runs a command when the object is switched on, and another when it is switched off.</summary>
public sealed class BindOnEnable : BindView
{
    [Field] private string enableCommandName = "";
    [Field] private string disableCommandName = "";

    /// <inheritdoc/>
    public override void init()
    {
    }

    /// <inheritdoc/>
    protected override void onEnabled() => runCommand(enableCommandName);

    /// <inheritdoc/>
    protected override void onDisabled() => runCommand(disableCommandName);
}
