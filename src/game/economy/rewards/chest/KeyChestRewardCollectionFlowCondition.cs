using Velmora.Game.App.Session;
using Velmora.Game.Events.Flows;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Economy.Rewards.Chest;

/// <summary>Whether keys have opened chests with a reward in the level that was just won.</summary>
public sealed class KeyChestRewardCollectionFlowCondition : IEventFlowCondition
{
    public bool isActive() => GameSession.findService<ILevelHistory>() is { chestRewards.Count: > 0 };
}
