/*
 * Turns the refill's logs on and off through a button whose text names the next action. The state
 * of the running level and the stored setting are separate: changeState touches the level alone,
 * while isStoredOn reads and writes the device.
 */
using Velmora.Game.Match3.Fill;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Fill;

/// <summary>Switches the logs of the refill for the running level. The next one begins as the stored setting says.</summary>
public sealed class EnableDisableAlgorithmLogs : Component
{
    [Field] private Label? _buttonText;

    public static bool isStoredOn
    {
        // Missing or unreadable text counts as off. The setter writes "True" or "False", which
        // TryParse reads back.
        get => bool.TryParse(World.current.settings.getText(FillSettings.LOG_SETTING), out var isOn) && isOn;
        set => World.current.settings.setText(FillSettings.LOG_SETTING, $"{value}");
    }

    public static bool logsState
    {
        // Without a level this reads as false and setting it does nothing, so the button goes on
        // offering to enable the logs.
        get => level?.howFillTheFieldDecisionMaker.settings.isLogEnabled ?? false;
        private set => level?.howFillTheFieldDecisionMaker.settings.isLogEnabled = value;
    }

    public void changeState()
    {
        logsState = !logsState;
        showState();
    }

    protected override void onEnabled() => showState();

    private void showState() => _buttonText?.text = logsState ? "Click to Disable Logs" : "Click to Enable Logs";
}
