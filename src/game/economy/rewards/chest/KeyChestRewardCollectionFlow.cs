using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Events.Flows;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Rewards.Chest;

/// <summary>Back in the room, opens the chests of the level once more, one after the other, and gives what each holds.</summary>
public sealed class KeyChestRewardCollectionFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private IConfigProvider _configProvider = null!;
    [InjectFromServiceLocator] private ILevelHistory _levelHistory = null!;
    [InjectFromServiceLocator] private IPromisedRewards _promises = null!;
    [InjectFromServiceLocator] private Func<IPopupManager> _popupManager = null!;

    /// <summary>The ids are taken at once, so that neither a second run nor the next level can get at them.</summary>
    protected override async Task run()
    {
        var ids = _levelHistory.chestRewards;
        _levelHistory.chestRewards = [];
        foreach (var id in ids)
        {
            var popup = _popupManager().showPopup<ShowRewardsPopup>();
            popup?.show(_configProvider.getConfig<RewardsConfig>().getReward(id));
            await popup.closed();
            _promises.handOver(new Prize(id, RewardTypes.CHEST));
            await Delay.frames(1);
        }
    }
}
