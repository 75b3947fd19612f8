/*
 * Plays test pulses and copies each one's length and scale into the effect held in
 * _UIHapticEffect. There are two ways in: onPlayOneShot reads the dropdown and slider and runs a
 * command of HapticDebugContext, while the on_…_test methods go through testAndroid straight to
 * the player. Both pass through takeOver, which hands the values to the effect and refreshes the
 * label.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Haptics.Device;
using Velmora.Game.Core.Haptics.Effects;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Debug.Haptics;

/// <summary>Lets testers try vibrations, and change that of the buttons while the game runs.</summary>
public sealed class HapticDebugMenu : UnclosablePopup
{
    [Field] private SceneObject? _iosTab;
    [Field] private SceneObject? _androidTab;

    /// <summary>Shown on a device that has neither.</summary>
    [Field] private SceneObject? _noVibrator;

    /// <summary>Takes over each pulse that is tried.</summary>
    [Field] private SingleShotHapticEffect? _UIHapticEffect;
    [Field] private Label? _uiValuesText;
    [Field] private Dropdown? _oneShotDropdown;
    [Field] private Slider? _oneShotSlider;

    public void onPlayOneShot()
    {
        // The dropdown gives a position, not a length, so its options must follow the enum's
        // ascending order: position 14 is 15 ms, position 15 is 20 ms. Without a dropdown the
        // shortest length is used.
        var length = Enum.GetValues<VibrationEffectLenghts>()[_oneShotDropdown?.value ?? 0];
        takeOver((long)length, _oneShotSlider?.value ?? 1);
        // The command plays the length and intensity stored in HapticDebugContext; the two values
        // read here go only to the effect.
        GameSession.getModel().runCommand(HapticDebugContext.NAME + ".playOneShotEffect");
    }

    /// <summary>
    /// The names give milliseconds and tenths of the scale: on_3ms_01_test is 3 ms at 0.1. They
    /// take no arguments, so each pair needs its own method.
    /// </summary>
    public void on_3ms_01_test() => testAndroid(3, 0.1f);
    public void on_3ms_03_test() => testAndroid(3, 0.3f);
    public void on_3ms_05_test() => testAndroid(3, 0.5f);
    public void on_3ms_07_test() => testAndroid(3, 0.7f);
    public void on_3ms_09_test() => testAndroid(3, 0.9f);

    public void on_4ms_01_test() => testAndroid(4, 0.1f);
    public void on_4ms_03_test() => testAndroid(4, 0.3f);
    public void on_4ms_05_test() => testAndroid(4, 0.5f);
    public void on_4ms_07_test() => testAndroid(4, 0.7f);
    public void on_4ms_09_test() => testAndroid(4, 0.9f);

    public void on_5ms_01_test() => testAndroid(5, 0.1f);
    public void on_5ms_03_test() => testAndroid(5, 0.3f);
    public void on_5ms_05_test() => testAndroid(5, 0.5f);
    public void on_5ms_07_test() => testAndroid(5, 0.7f);
    public void on_5ms_09_test() => testAndroid(5, 0.9f);

    public void on_6ms_01_test() => testAndroid(6, 0.1f);
    public void on_6ms_03_test() => testAndroid(6, 0.3f);
    public void on_6ms_05_test() => testAndroid(6, 0.5f);
    public void on_6ms_07_test() => testAndroid(6, 0.7f);
    public void on_6ms_09_test() => testAndroid(6, 0.9f);

    public void on_7ms_01_test() => testAndroid(7, 0.1f);
    public void on_7ms_03_test() => testAndroid(7, 0.3f);
    public void on_7ms_05_test() => testAndroid(7, 0.5f);
    public void on_7ms_07_test() => testAndroid(7, 0.7f);
    public void on_7ms_09_test() => testAndroid(7, 0.9f);

    protected override void onCreated()
    {
        var device = HapticDevice.current;
        _iosTab?.setActive(device.isIos);
        _androidTab?.setActive(device.isAndroid);
        _noVibrator?.setActive(!device.isIos && !device.isAndroid);
        base.onCreated();
        // Shows what the effect holds before a test has changed it.
        showValues();
    }

    private void testAndroid(long milliseconds, float scale)
    {
        Log.info($"testAndroid milliseconds {milliseconds}ms, scale: {scale}");
        AndroidHapticEffectPlayer.playOneShot(milliseconds, scale);
        takeOver(milliseconds, scale);
    }

    private void takeOver(long milliseconds, float scale)
    {
        _UIHapticEffect?.SetValuesForDebug(milliseconds, scale);
        showValues();
    }

    /// <summary>
    /// The text is the effect's own ToString, so call this after SetValuesForDebug or it shows the
    /// former values.
    /// </summary>
    private void showValues()
    {
        if (_uiValuesText != null && _UIHapticEffect != null)
            _uiValuesText.text = _UIHapticEffect.ToString();
    }
}
