using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>Runs a second command at the press of a button, which has a binding for its first.</summary>
public sealed class BindAlsoOnClick : BindView
{
    [Field] private Button _button = null!;
    [Field] private string _commandName = "";

    public override void init()
    {
        _button.click.remove(onClick);
        _button.click.add(onClick);
    }

    private void onClick() => runButtonCommand(_commandName);
}
