namespace Velmora.Game.Ui.Binding.Animators;

/// <summary>Lets an animation run commands.</summary>
public sealed class BindAnimatorEvent : BindView
{
    [Field] private string commandName = "";

    /// <inheritdoc/>
    public override void init()
    {
    }

    /// <summary>Runs the command of this view.</summary>
    public void invokeCommand() => runCommand(commandName);

    /// <summary>Runs the command that the animation names.</summary>
    public void invokeCommandDirectly(string commandToInvoke) => runCommand(commandToInvoke);
}
