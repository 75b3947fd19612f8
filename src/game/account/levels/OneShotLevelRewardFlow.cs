using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Levels;

/// <summary>Grants the reward of a won level with a single attempt, and presents it.</summary>
public sealed class OneShotLevelRewardFlow : IEventFlow
{
    [InjectFromServiceLocator] private readonly IModel _model = null!;
    [InjectFromServiceLocator] private readonly IPromisedRewards _promises = null!;
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;
    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopupController = null!;

    private IOneShotRewardScreen? screen => _model.getContext<IOneShotRewardScreen>("winPopup");

    public void execute(Action next)
    {
        _configProvider.getConfig<OneShotLevelsConfig>().tryGetRewardId(_levelProgression.getPreviousLevelId(), out var rewardId);
        _promises.handOver(new Prize(rewardId, RewardTypes.ONE_SHOT_LEVEL));
        screen?.showOneShotRewardScreen();

        _rewardPopupController.setRewardId(rewardId).setTrigger("entryOneShot")
            .setRewardType(RewardTypes.ONE_SHOT_LEVEL).setHeader("");
        _rewardPopupController.onRewardClaimed += onRewardClaimed;
        _rewardPopupController.showPopup();

        void onRewardClaimed()
        {
            _rewardPopupController.onRewardClaimed -= onRewardClaimed;
            screen?.hideOneShotRewardScreen();
            next();
        }
    }
}
