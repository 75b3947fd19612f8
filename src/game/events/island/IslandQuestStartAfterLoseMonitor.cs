using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Island;

/// <summary>Counts down to the moment at which the player can set out again.</summary>
public sealed class IslandQuestStartAfterLoseMonitor() : EventExpirationMonitor(NAME)
{
    public const string NAME = "islandQuestTimerLose";

    [InjectFromServiceLocator] private readonly IslandQuestDataHolder _holder = null!;

    public int secondsLeft { get; private set; }

    protected override void subscribeOnDataChange()
    {
        onTick += seconds => secondsLeft = seconds;
        follow(_holder, IslandQuestExtentions.timeToStart);
    }
}
