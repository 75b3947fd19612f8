namespace Velmora.Game.Core.Haptics;

/// <summary>Says which effect belongs to what happens.</summary>
public sealed class HapticEffectsProvider : DataAsset
{
    public const string PATH = "Scriptable Object Controls/Haptic/HapticEffectsProvider";

    [Field] private List<KeyValue> _effects = [];

    public static HapticEffectsProvider load() => Resources.load<HapticEffectsProvider>(PATH) ?? new HapticEffectsProvider();

    public bool tryToGetEffect(HapticEventType eventType, out HapticEffect? hapticEffect)
    {
        hapticEffect = _effects.Find(x => x.eventType == eventType)?.effect;
        return hapticEffect != null;
    }

    public sealed class KeyValue
    {
        [Field] public HapticEventType eventType;
        [Field] public HapticEffect? effect;
    }
}
