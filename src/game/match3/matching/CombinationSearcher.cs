using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Matching;

/// <summary>What every search for groups of one colour needs.</summary>
public abstract class CombinationSearcher : BaseComponent
{
    /// <summary>The smallest group that can match.</summary>
    public const int MIN_ITEMS_IN_COMBINE = 3;

    /// <summary>The side of a square, which can match although its box is small.</summary>
    public const int JET_STYLE_COMBINE_SIDE = 2;
}
