namespace Velmora.Game.Core.Haptics.Device;

/// <summary>
/// What the device offers to vibrate with. A desktop offers nothing; a program for a phone puts its own in before the game starts.
/// </summary>
public sealed class HapticDevice
{
    private static readonly Shared<HapticDevice> _current = new(static () => new HapticDevice());

    public static HapticDevice current
    {
        get => _current.value;
        set => _current.value = value;
    }

    /// <summary>Gets hold of the vibrator, which may fail at one time and work at another. Null but on Android.</summary>
    public Func<IAndroidHapticAPI>? bindAndroid { get; init; }

    /// <summary>Null but on iOS.</summary>
    public IIosHapticAPI? ios { get; init; }

    public bool isAndroid => bindAndroid != null;

    public bool isIos => ios != null;
}
