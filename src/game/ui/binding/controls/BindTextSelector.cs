using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Puts the selector on a text, and stores what the player chooses.</summary>
public sealed class BindTextSelector : BindView
{
    [Field] private string _key = "";

    /// <inheritdoc/>
    public override void init()
    {
        if (get<UITextSelector>() is not { } selector)
            return;
        selector.removeListener(onChanged);
        selector.addListener(onChanged);
        if (getModel().tryToGetValue<string>(getFullPath(_key), out var text) && text != null)
            selector.setCurrentValue(text);
    }

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        get<UITextSelector>()?.removeListener(onChanged);
    }

    private void onChanged(string text) => writeBack(_key, text);
}
