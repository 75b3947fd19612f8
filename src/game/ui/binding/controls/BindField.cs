namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>The base of views that show a text in a field and store what the player writes.</summary>
public abstract class BindField : BindView
{
    [Field] private string _key = "";
    [Field] private string _changeValueCommand = "";

    /// <summary>The field on the same object.</summary>
    protected TextField? field { get; private set; }

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        field = get<TextField>();
        follow<string>(_key, show);
    }

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        field?.changed.remove(onChanged);
    }

    private void show(string value)
    {
        if (field == null)
            return;
        field.text = value;
        // Only a field that has once shown a value writes back.
        field.changed.remove(onChanged);
        field.changed.add(onChanged);
    }

    private void onChanged(string text)
    {
        if (!getFullPath(_key).Contains('.'))
            return;
        writeBack(_key, text);
        runCommand(_changeValueCommand, text);
    }
}
