using Velmora.Game.Core.Events;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Events.Birdie.Level;

/// <inheritdoc/>
public sealed class BirdieBountyBonusSpawnerController : IBirdieBountyBonusSpawnerController
{
    public BirdieBountyBonusSpawnerController(
        IBirdieBountyController controller, IEventsDataHolder eventsDataHolder, BirdieBountyBonusSpawner spawner,
        IEventManager eventManager) =>
        eventManager.addListener(GameSceneEvents.PreLevelBonusesShown, () =>
        {
            if (controller.isBonusAvailable() && !eventsDataHolder.getEventData(GameEventType.BirdieBounty).completed)
                spawner.spawnBonuses();
        });
}
