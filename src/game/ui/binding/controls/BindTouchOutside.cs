using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Runs a command when the player touches the screen beside the element.</summary>
public sealed class BindTouchOutside : BindView
{
    [Field] private string commandName = "";
    [Field] private string _activeKey = "";

    private bool _isActive = true;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        follow<bool>(_activeKey, isActive => _isActive = isActive);
    }

    /// <summary>Runs the command as if there had been a touch.</summary>
    public void invokeCommand() => runCommand(commandName);

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (_isActive && Fingers.current.list is [{ isDownNow: true } first, ..] && !transform.getScreenRect().holds(first.position)
            && !Pointer.isShutOff(sceneObject))
            invokeCommand();
    }
}
