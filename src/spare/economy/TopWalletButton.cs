namespace Velmora.Spare.Economy;

/// <summary>
/// A meter for a screen that fills it by code. No template has it today: the wallet's meters are bound to their contexts.
/// </summary>
public sealed class TopWalletButton : Component
{
    [Field] private Button _button = null!;
    [Field] private Label _text = null!;
    [Field] private Animator? _animator;
    [Field] private Transform _icon = null!;

    public void setText(string text) => _text.text = text;

    public void setAnimatorTrigger(string trigger) => _animator?.setTrigger(trigger);

    /// <summary>Where rewards fly to.</summary>
    public Transform getTransform() => _icon;

    public void changeButtonState(bool isEnabled) => _button.enabled = isEnabled;
}
