namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Shows a flag in the toggle, stores each change, and runs commands for it.</summary>
public sealed class BindToggle2 : BindView
{
    [Field] private string _key = "";
    [Field] private string _actionKey = "";
    [Field] private string _actionKeyTrue = "";
    [Field] private string _actionKeyFalse = "";

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        if (get<Toggle>() is not { } toggle)
            return;
        toggle.changed.remove(onChanged);
        toggle.changed.add(onChanged);
        follow<bool>(_key, isOn => toggle.isOn = isOn);
    }

    private void onChanged(bool isOn)
    {
        writeBack(_key, isOn);
        runCommand(_actionKey, isOn);
        runCommand(isOn ? _actionKeyTrue : _actionKeyFalse);
    }
}
