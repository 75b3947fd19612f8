using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>
/// The bursts in which the targets of a rainbow light up, a pool for each colour. The pools lie at the origin of the field.
/// </summary>
public sealed class RainbowEffectsPool : Component
{
    public sealed class ColorObjectPair
    {
        [Field] public GemColors color { get; private set; }
        [Field] public ObjectPool objectPool { get; private set; } = null!;
    }

    [Field] private List<ColorObjectPair> _effectPools = [];
    [Field] private List<ColorObjectPair> _ballEffectPools = [];

    /// <summary>NONE gives the burst of a bonus. Null for a colour that has none.</summary>
    public ObjectPool? getPoolForGem(GemColors color) => find(_effectPools, color);

    public ObjectPool? getPoolForBall(GemColors color) => find(_ballEffectPools, color);

    private static ObjectPool? find(List<ColorObjectPair> pairs, GemColors color)
    {
        foreach (var pair in pairs)
            if (pair.color == color)
                return pair.objectPool;
        return null;
    }
}
