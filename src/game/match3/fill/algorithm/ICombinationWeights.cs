using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>How often the refill plants each kind of move, when it can afford several.</summary>
public interface ICombinationWeights
{
    float getWeight(BonusTypes type);
}
