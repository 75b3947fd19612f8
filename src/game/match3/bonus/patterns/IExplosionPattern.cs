using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>Which cells the blast of a bonus reaches.</summary>
public interface IExplosionPattern
{
    /// <summary>The cells that the bonus in the cell strikes. Only a rainbow looks at the colour that it was swapped with.</summary>
    List<Cell> getExplodeAreaByPattern(Cell cellForExplosion, GemColors partnerColor = GemColors.NONE);

    /// <summary>The places of a fixed shape, on the field or beyond it; none for the others.</summary>
    List<GridPosition> getPatternCoords(Cell cellWithBonus);
}
