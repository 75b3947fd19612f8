namespace Velmora.Game.Economy.Rewards;

/// <summary>Presents a reward as a gift that the player opens. The setters describe it and can be chained.</summary>
public interface IUniversalRewardPopupController
{
    event Action onRewardClaimed;

    IUniversalRewardPopupController setRewardId(int rewardId);

    IUniversalRewardPopupController setHeader(string header);

    IUniversalRewardPopupController setTrigger(string trigger);

    IUniversalRewardPopupController setRewardType(RewardTypes type);

    void showPopup();
}
