/*
 * Publishes the haptic abilities of the device, the lists of effects and the commands that play
 * them under string keys for binding. The constructor does all the wiring: it describes the device
 * once, sets default choices, then registers the lists and commands. A selection command only
 * stores a choice in a property. The play commands read those properties when they run, so the
 * latest choice is what plays.
 */
using Velmora.Game.Core.Haptics.Device;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug.Haptics;

/// <summary>Tells testers what the device can do, and plays what they choose, also while vibration is switched off.</summary>
public sealed class HapticDebugContext : DataContext
{
    /// <summary>
    /// HapticDebugMenu puts this before a command's key to run it, as in
    /// hapticDebug.playOneShotEffect.
    /// </summary>
    public const string NAME = "hapticDebug";

    public HapticDebugContext()
    {
        describeDevice();
        // Defaults are set so that the play commands have something to parse or send before a
        // tester chooses.
        effectLenght = 5;
        setIntensity(1);
        effectPreset = nameof(VibrationEffect.EFFECT_CLICK);
        currentIosEffect = nameof(ImpactFeedbackStyle.Heavy);
        currentIosNotificationEffect = nameof(NotificationFeedbackStyle.Error);

        offer<VibrationEffect>("effects", "effectSelected", name => effectPreset = name);
        // The number behind a member is the length itself: the name _20 parses to a member that
        // casts to 20 ms.
        offer<VibrationEffectLenghts>("effectLenghts", "effectLenghtSelected",
            name => effectLenght = (long)Enum.Parse<VibrationEffectLenghts>(name));
        offer<ImpactFeedbackStyle>("iosEffects", "iosEffectSelected", name => currentIosEffect = name);
        offer<NotificationFeedbackStyle>("iosNotificationEffects", "iosNotificationEffectSelected",
            name => currentIosNotificationEffect = name);
        // The value is unboxed, so it must arrive as a boxed float; a boxed int or double would
        // throw.
        this["globalIntencityChanged"] = (Action<object?>)(value => setIntensity((float)value!));

        add("playEffect", () => AndroidHapticEffectPlayer.playPredefined(Enum.Parse<VibrationEffect>(effectPreset)));
        add("playOneShotEffect", () => AndroidHapticEffectPlayer.playOneShot(effectLenght, globalIntencity));
        // Does nothing where ios is null.
        add("playEffectIos", () => HapticDevice.current.ios?.playImpact(Enum.Parse<ImpactFeedbackStyle>(currentIosEffect)));
        add("playNotificationEffectIos",
            () => HapticDevice.current.ios?.playNotification(Enum.Parse<NotificationFeedbackStyle>(currentIosNotificationEffect)));
    }

    /// <summary>Milliseconds.</summary>
    public long effectLenght { get => getValue<long>(); private set => setValue(value); }

    /// <summary>0 to 1.</summary>
    public float globalIntencity { get => getValue<float>(); private set => setValue(value); }

    public string effectPreset { get => getValue<string>()!; private set => setValue(value); }

    public string currentIosEffect { get => getValue<string>()!; private set => setValue(value); }

    public string currentIosNotificationEffect { get => getValue<string>()!; private set => setValue(value); }

    private void describeDevice()
    {
        this["hasVibratorAndroid"] = AndroidHapticEffectPlayer.hasVibrator() ? "true" : "false";
        this["hasAmplitudeControlAndroid"] = AndroidHapticEffectPlayer.hasAmplitudeControl() ? "true" : "false";
        this["getAPILevelAndroid"] = $"{AndroidHapticEffectPlayer.getAPILevel()}";
        this["getSupportedEffectsAndroid"] = string.Join(", ", AndroidHapticEffectPlayer.getSupportedEffects());
        this["getSupportedPrimitivesAndroid"] = string.Join(", ", AndroidHapticEffectPlayer.getSupportedPrimitives());
    }

    /// <summary>
    /// Keeps the number and its two-decimal text in step, so change the intensity through here and
    /// not through the property.
    /// </summary>
    private void setIntensity(float value)
    {
        globalIntencity = value;
        this["globalIntencityFormatted"] = $"{value:0.00}";
    }

    private void add(string name, Action command) => this[name] = command;

    /// <summary>A list of names, and the command that takes one of them by its number.</summary>
    private void offer<T>(string list, string command, Action<string> choose) where T : struct, Enum
    {
        this[list] = new List<string>(Enum.GetNames<T>());
        // The index counts in the list published above, which GetNames orders by value: for
        // effectLenghts, 0 gives _1 and 15 gives _20. It must be a boxed int inside the list.
        this[command] = (Action<object?>)(index => choose(((List<string>)this[list]!)[(int)index!]));
    }
}
