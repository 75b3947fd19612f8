namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Switches its own object on and off from the next time a flag is stored.</summary>
public sealed class BindObjectState2 : BindView
{
    [Field] private string _key = "";

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        listen(getFullPath(_key), show);
    }

    private void show(object? value)
    {
        if (value is bool active)
            sceneObject.setActive(active);
    }
}
