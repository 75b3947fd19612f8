using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Conversion;

/// <summary>Shows how a match becomes a bonus.</summary>
public interface IConvertTweenHandler
{
    /// <summary>The pieces of a match fly together where its bonus will stand. They are still in their cells.</summary>
    void startConvertFlying(Cell cellAsTarget, List<Cell> cellsForConvertation);
}
