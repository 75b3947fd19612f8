using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Elements;

/// <summary>Makes the entity controllers of a level.</summary>
public static class EntityControllersKeeperCreator
{
    public static IEntityControllersKeeper create(ILevelController levelController)
    {
        var keeper = new EntityControllersKeeper();
        keeper.add(new AdditionalMovesController(levelController));
        return keeper;
    }
}
