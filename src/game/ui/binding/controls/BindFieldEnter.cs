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
        if (get<TextField>() is not { } field)
            return;
        field.done.remove(onEnter);
        field.done.add(onEnter);
        field.changed.remove(onChanged);
        field.changed.add(onChanged);
    }

    // Escape brings back the text with which the writing began, and that must not be one that has been sent since.
    private void onChanged(string text)
    {
        if (text != "" || get<TextField>() is not { isEdited: true } field)
            return;
        field.finish();
        field.edit();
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
