namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Fills the dropdown each time it is switched on, and runs a command with the number of the chosen option.</summary>
public sealed class BindDropdownOptions : BindView
{
    [Field] private string _key = "";
    [Field] private string _selectedActionKey = "";

    /// <inheritdoc/>
    public override void init()
    {
    }

    /// <inheritdoc/>
    protected override void onEnabled()
    {
        if (get<Dropdown>() is not { } dropdown)
            return;
        if (getModel().tryToGetValue<IEnumerable<string>>(getFullPath(_key), out var options) && options != null)
            dropdown.options = [.. options];
        dropdown.changed.add(onSelected);
    }

    /// <inheritdoc/>
    protected override void onDisabled() => get<Dropdown>()?.changed.remove(onSelected);

    private void onSelected(int index) => runCommand(_selectedActionKey, index);
}
