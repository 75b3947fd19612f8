using Velmora.Game.App.Scenes;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Ui.Binding;
using Scenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Game.Account.Levels;

/// <summary>Shows what the current level gives where it has a single attempt.</summary>
/// <param name="createReward">Makes the context that lists the parts of a reward.</param>
/// <param name="waitForWinPopup">Calls back when the win popup of the current scene closes.</param>
public sealed class OneShotLevelContext(
    Func<RewardsConfig.RewardItem, IDataContext> createReward, Action<Action> waitForWinPopup) : DataContext, IDisposable
{
    public const string NAME = "oneShot";

    [InjectFromServiceLocator] private readonly ISceneLoader _sceneLoader = null!;
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;
    [InjectFromServiceLocator] private readonly IRewardManager _rewardManager = null!;

    public void Dispose()
    {
        _levelProgression.currentLevelChanged -= onCurrentLevelChanged;
        _sceneLoader.onSceneLoaded -= onSceneLoaded;
    }

    [OnFieldsInjected]
    private void init()
    {
        _levelProgression.currentLevelChanged += onCurrentLevelChanged;
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        update();
    }

    private void onSceneLoaded(Scenes scene)
    {
        if (_sceneLoader.currentScene == Scenes.RoomScene)
            update();
    }

    private void onCurrentLevelChanged()
    {
        if (_sceneLoader.currentScene == Scenes.RoomScene)
            update();
        else
            // The win popup still shows the reward of the level before.
            waitForWinPopup(update);
    }

    private void update()
    {
        if (_configProvider.getConfig<OneShotLevelsConfig>().tryGetRewardId(_levelProgression.getCurrentLevelId(), out var rewardId)
            && _rewardManager.getRewardById(rewardId) is { } reward)
            registerContext("reward", createReward(reward));
    }
}
