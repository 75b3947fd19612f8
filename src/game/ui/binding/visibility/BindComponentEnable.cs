namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Switches a component on and off.</summary>
public sealed class BindComponentEnable : BindValue<object>
{
    [Field] private Component? component;

    /// <inheritdoc/>
    protected override void show(object value)
    {
        if (value is bool isEnabled && exists(component))
            component.enabled = isEnabled;
    }
}
