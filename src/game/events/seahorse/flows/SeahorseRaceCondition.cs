/*
 * Gives the conditions of the race their two sources: entry from the events status and data from
 * the held race state. Both are read anew at each access, so isActive judges the moment at which
 * it is called.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>What the conditions of the race ask.</summary>
public abstract class SeahorseRaceCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] protected readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] protected readonly ISeahorseDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] protected readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;

    protected EventData entry => _eventsDataHolder.getEventData(GameEventType.Seahorse);

    protected SeahorseData data => _dataHolder.getData();

    /// <summary>
    /// The player's own prize is left out, so 3 means that none remains for them.
    /// </summary>
    protected int prizesWonByOthers => data.getPrizesWonByOtherPlayers(_deviceIdentifierProvider.getDeviceId());

    public abstract bool isActive();
}
