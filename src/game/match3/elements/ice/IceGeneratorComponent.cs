using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Ice;

/// <summary>Freezes every so many of the new pieces, counted over the whole level. Where both kinds are due, the ice is double.</summary>
public sealed class IceGeneratorComponent : BaseComponent
{
    private EntityCreatorAndPool _entityPool = null!;
    private int _iceGenerationCounter;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _entityPool = controller.entityPool;
    }

    public void recalculateEntities(FallGameFieldVO vo)
    {
        foreach (var data in vo.entityFallPositionData.Values)
        {
            if (!data.isEntityNew)
                continue;
            _iceGenerationCounter++;
            if ((isDue(model.doubleIceDelayCount) ? 2 : isDue(model.singleIceDelayCount) ? 1 : 0) is > 0 and var layers)
                _entityPool.addPlannedIce(data.entity, layers);
        }
    }

    private bool isDue(int period) => period > 0 && _iceGenerationCounter % period == 0;
}
