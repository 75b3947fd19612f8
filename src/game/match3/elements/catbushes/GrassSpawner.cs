using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.CatBushes;

/// <summary>Puts grass into a cell, which then takes no hits for some seconds.</summary>
public sealed class GrassSpawner(ILevelController controller)
{
    public void spawn(Cell cell, int hp, float ignoreDamageTime)
    {
        controller.lay(cell, CellModifierTypes.GRASS, hp);
        cell.setIgnoreDamageForAWhile(ignoreDamageTime);
    }
}
