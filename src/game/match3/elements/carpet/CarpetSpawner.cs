using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Carpet;

/// <summary>Puts carpet into a cell, whatever lies there.</summary>
public sealed class CarpetSpawner(ILevelController controller)
{
    public void spawn(Cell cell) => controller.lay(cell, CellModifierTypes.CARPET);
}
