namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Runs a command as soon as the object is touched.</summary>
public sealed class BindPointerDown : BindView, IPointerDown
{
    [Field] private string commandName = "";

    /// <inheritdoc/>
    public override void init()
    {
    }

    /// <inheritdoc/>
    public void onPointerDown(PointerEvent pointer) => runCommand(commandName);
}
