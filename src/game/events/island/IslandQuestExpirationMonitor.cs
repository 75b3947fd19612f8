/*
 * Follows the data holder and takes the time left from each state's cooldown;
 * IslandQuestCompositionRoot listens for the expiry and asks the server again.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Island;

/// <summary>Counts down to the end of the quest.</summary>
public sealed class IslandQuestExpirationMonitor() : EventExpirationMonitor(NAME)
{
    public const string NAME = "islandQuestTimer";

    [InjectFromServiceLocator] private readonly IslandQuestDataHolder _holder = null!;

    protected override void subscribeOnDataChange() => follow(_holder, IslandQuestExtentions.asExpirationData);
}
