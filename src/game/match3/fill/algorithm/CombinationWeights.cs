/*
 * Looks up the weight of a combination kind in fields that start at 60, 10, 10, 10, 6 and 4, which
 * add up to 100, and that a loaded asset can replace.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>The weights as the game's designers have set them.</summary>
public sealed class CombinationWeights : DataAsset, ICombinationWeights
{
    [Field] private float _m3 = 60;
    [Field] private float _rocket_v = 10;
    [Field] private float _rocket_h = 10;
    [Field] private float _glider = 10;
    [Field] private float _bomb = 6;
    [Field] private float _rainbow = 4;

    public float getWeight(BonusTypes type)
    {
        switch (type)
        {
            case BonusTypes.SIMPLE:
                return _m3;
            case BonusTypes.ROCKET_V:
                return _rocket_v;
            case BonusTypes.ROCKET_H:
                return _rocket_h;
            case BonusTypes.GLIDER:
                return _glider;
            case BonusTypes.BOMB:
                return _bomb;
            case BonusTypes.RAINBOW:
                return _rainbow;
            // No combination is a valid question and weighs nothing silently. An unknown kind also
            // weighs 0, but is logged, and the caller carries on.
            case BonusTypes.NONE:
                return 0;
            default:
                Log.error($"[{nameof(CombinationWeights)}] unknown combination {type}");
                return 0;
        }
    }
}
