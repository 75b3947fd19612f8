namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Shows a text in the field, stores each change, and runs commands for changes and when the player begins to write.</summary>
public sealed class BindInputField2 : BindField
{
    [Field] private string _onFocusCommand = "";

    private bool _isFocused;

    /// <inheritdoc/>
    public override void init()
    {
        base.init();
        _isFocused = field is { isEdited: true };
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        var wasFocused = _isFocused;
        _isFocused = field is { isEdited: true };
        if (_isFocused && !wasFocused)
            runCommand(_onFocusCommand);
    }
}
