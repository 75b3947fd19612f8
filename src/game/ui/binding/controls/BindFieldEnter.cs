namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Runs a command when the player presses Enter in the field, and lets them write on.</summary>
public sealed class BindFieldEnter : BindView
{
    [Field] private string commandName = "";

    /// <summary>A flag without which Enter does nothing; may be empty.</summary>
    [Field] private string _allowedKey = "";

    /// <inheritdoc/>
    public override void init()
    {
        get<TextField>()?.done.remove(onEnter);
        get<TextField>()?.done.add(onEnter);
    }

    private void onEnter(string text)
    {
        if (_allowedKey == "" || getModel().getRootContext().getValueByPath(getFullPath(_allowedKey)) is true)
            runCommand(commandName);
        var field = get<TextField>()!;
        field.edit();
        field.select(field.text.Length, field.text.Length);
    }
}
