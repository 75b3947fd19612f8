namespace Velmora.Spare.Ui;

/// <summary>A backdrop on which a tap does what the popup's close button does. No template has it today.</summary>
public sealed class PopupBackground : Component
{
    [Field] private Button? _closeButton;
    private Button _button = null!;

    protected override void onCreated()
    {
        _button = sceneObject.getOrAdd<Button>();
        _button.click.add(onClick);
    }

    protected override void onDestroyed() => _button.click.remove(onClick);

    private void onClick() => _closeButton?.click.invoke();
}
