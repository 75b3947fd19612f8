using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Account.Levels;

/// <summary>Whether the level that was just won had a single attempt.</summary>
public sealed class OneShotLevelRewardFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;

    // After a win the player has moved on already.
    public bool isActive() => _configProvider.getConfig<OneShotLevelsConfig>().isOneShotLevel(_levelProgression.getPreviousLevelId());
}
