using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Rewards.Chest;

/// <summary>The ways in which the room's screens show a reward in a chest, and explain bonus credits.</summary>
public static class RewardCommands
{
    public static void bind(RoomUIManager room)
    {
        var root = Model.instance.getRootContext();
        root["showRewardPopup"] = (Action<object?>)(reward => room.showPopup<ShowRewardsPopup>()?.show(reward as RewardsConfig.RewardItem));
        root["hideRewardPopup"] = (Action)room.hidePopup<ShowRewardsPopup>;
        root["showBonusCreditsPopup"] = (Action)(() => room.showPopup<BonusCreditsPopup>());
        if (room.get<ShowRewardPopupManager>() != null)
            return;
        var rewards = room.sceneObject.add<ShowRewardPopupManager>();
        rewards.allRewardsShown += room.onAllRewardsShown;
        rewards.rewardPopupClosed += () => room.setEnable(true);
    }
}
