using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Ui.Binding;
using Velmora.Tests.Game.Economy.Rewards;
using Xunit;
using Scenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Tests.Game.Account.Levels;

public sealed class OneShotLevelTests : IDisposable
{
    private readonly World _world = new();
    private readonly ServiceLocator _services = new();
    private readonly SimulatedGame.SimulatedScenes _scenes = new() { currentScene = Scenes.RoomScene };
    private readonly RewardPopupNotes _rewards = RewardPopupNotes.create();
    private readonly LevelProgression _progression;

    public OneShotLevelTests()
    {
        var configs = new ConfigProvider();
        configs.setConfig(new OneShotLevelsConfig
        {
            name = ConfigNames.getConfigNameByClass<OneShotLevelsConfig>(),
            levels = [new OneShotLevelsConfig.Level { level = 5, rewardId = 70 }],
        });
        var progress = new PlayerPersistenceManager("Player.enc", null, configs);
        progress.setPlayerData(new PlayerData { currentLevel = 5 });
        _progression = new LevelProgression(progress, new EmbeddedLevelsMetadata("Data/Levels"));
        _services.registerService<IConfigProvider>(configs);
        _services.registerService<ILevelProgression>(_progression);
        _services.registerService<ISceneLoader>(_scenes);
        _services.registerService<IRewardManager>(new Rewards(_rewards.calls));
        _services.registerService<IPromisedRewards>(new PromisedRewards(progress, _services.getService<IRewardManager>()));
        _services.registerService<IUniversalRewardPopupController>(_rewards.controller);
        _services.registerService<IModel>(Model.instance);
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void aWonLevelWithASingleAttemptGivesItsRewardOnce()
    {
        Assert.False(_services.createWithInjection<OneShotLevelRewardFlowCondition>().isActive());
        _progression.gotoNextLevel();
        Assert.True(_services.createWithInjection<OneShotLevelRewardFlowCondition>().isActive());

        _services.getService<IPromisedRewards>().promise(new Prize(70, RewardTypes.ONE_SHOT_LEVEL));
        var ends = 0;
        _services.createWithInjection<OneShotLevelRewardFlow>().execute(() => ends++);
        Assert.Equal(["apply 70 ONE_SHOT_LEVEL", "setRewardId 70", "setTrigger entryOneShot", "setRewardType ONE_SHOT_LEVEL", "setHeader ",
            "showPopup "], _rewards.calls);
        Assert.Equal(0, ends);
        _rewards.claim();
        _rewards.claim();
        Assert.Equal(1, ends);
    }

    [Fact]
    public void theRoomShowsTheRewardOfTheCurrentLevel()
    {
        var shown = new List<int>();
        Action? closeWinPopup = null;
        using var context = _services.injectFields(new OneShotLevelContext(reward =>
        {
            shown.Add(reward.id);
            return new DataContext();
        }, closed => closeWinPopup = closed));
        Assert.Equal([70], shown);

        _progression.gotoNextLevel();
        Assert.Equal([70], shown);
        _scenes.currentScene = Scenes.Lobby;
        _progression.gotoPreviousLevel();
        Assert.Equal([70], shown);
        closeWinPopup!();
        Assert.Equal([70, 70], shown);
    }

    private sealed class Rewards(List<string> calls) : IRewardManager
    {
        public event Action<int, RewardTypes, float> onRewardApplied = (_, _, _) => { };

        public void applyReward(int rewardId, RewardTypes rewardType)
        {
            calls.Add($"apply {rewardId} {rewardType}");
            onRewardApplied(rewardId, rewardType, 1);
        }

        public void applyReward(RewardsConfig.RewardItem rewardItem, RewardTypes rewardType) => applyReward(rewardItem.id, rewardType);

        public IRewardManager setMultiplier(float multiplier) => this;

        public float getMultiplier() => 1;

        public RewardsConfig.RewardItem? getRewardById(int rewardId) => new() { id = rewardId };
    }
}
