using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Framework.Bonuses;

/// <summary>Chooses where a bonus goes that comes from outside the field. It neither changes nor blocks the cell.</summary>
public interface IBonusSpawnerRules
{
    /// <summary>One of the cells that suit best, by chance; null when there is none.</summary>
    Cell? selectCell(ILevelController levelController, IEnumerable<Cell> cellsToExclude);

    Cell? selectCell(ILevelController levelController);
}
