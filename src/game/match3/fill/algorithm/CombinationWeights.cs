using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>How often the refill plants each kind of move, when it can afford several.</summary>
public sealed class CombinationWeights : DataAsset
{
    [Field] private float _m3 = 60;
    [Field] private float _rocket_v = 10;
    [Field] private float _rocket_h = 10;
    [Field] private float _glider = 10;
    [Field] private float _bomb = 6;
    [Field] private float _rainbow = 4;

    public float getWeight(BonusTypes type) => type switch
    {
        BonusTypes.SIMPLE => _m3,
        BonusTypes.ROCKET_V => _rocket_v,
        BonusTypes.ROCKET_H => _rocket_h,
        BonusTypes.GLIDER => _glider,
        BonusTypes.BOMB => _bomb,
        BonusTypes.RAINBOW => _rainbow,
        _ => 0,
    };
}
