using Velmora.Game.Core.Constants;

namespace Velmora.Game.Core.Haptics;

/// <summary>Says which effect belongs to what happens.</summary>
public sealed class HapticEffectsProvider : DataAsset
{
    public const string PATH = ApplicationConstants.DATA_ASSETS_FOLDER + "Haptic/HapticEffectsProvider";

    [Field] private List<KeyValue> _effects = [];

    public static HapticEffectsProvider load() => Resources.load<HapticEffectsProvider>(PATH) ?? new HapticEffectsProvider();

    /// <summary>Of several records for one event the first holds.</summary>
    public bool tryToGetEffect(HapticEventType eventType, out HapticEffect? hapticEffect)
    {
        foreach (var record in _effects)
        {
            if (record.eventType != eventType)
                continue;
            hapticEffect = record.effect;
            return true;
        }
        hapticEffect = null;
        return false;
    }

    public sealed class KeyValue
    {
        [Field] public HapticEventType eventType;
        [Field] public HapticEffect? effect;
    }
}
