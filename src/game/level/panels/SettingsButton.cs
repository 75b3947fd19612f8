using Velmora.Game.Settings;

namespace Velmora.Game.Level.Panels;

/// <summary>The button that opens the settings during a level.</summary>
public sealed class SettingsButton : Component
{
    [Field] private Button _button = null!;
    [Field] private SettingsPanel? _panel;

    /// <summary>Lets the button rest while something else needs the player's attention, and closes its panel.</summary>
    public void changeButtonStateDisablePanel(bool state)
    {
        changeButtonState(!state);
        _panel?.disableSettingPanel();
    }

    public void changeButtonState(bool state) => _button.interactable = state;
}
