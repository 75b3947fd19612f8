using System.Numerics;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Economy.Rewards.IUniversalRewardPopupController;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>What callers say about the next popup.</summary>
public sealed partial class UniversalRewardPopupController
{
    private RewardPopupSettings _next = new();

    public IUniversalRewardPopupController awaitRewardClaim(Action claimed) => set(_ => _claimListeners.add(claimed));

    public IUniversalRewardPopupController awaitShowRewards(Action rewardsShown) => set(_ => _openListeners.add(rewardsShown));

    public IUniversalRewardPopupController awaitStartClaimingRewards(Action startClaimingRewards) =>
        set(_ => _collectListeners.add(startClaimingRewards));

    public IUniversalRewardPopupController setPopupClosedCallback(Action onPopupClosed) => set(_ => _closeListeners.add(onPopupClosed));

    public IUniversalRewardPopupController setRewardId(int rewardId) => set(x => x.rewardId = rewardId);

    public IUniversalRewardPopupController setReward(RewardsConfig.RewardItem customReward) => set(x => x.customReward = customReward);

    public IUniversalRewardPopupController setAdditionalReward(int additionalRewardId) =>
        set(x => x.additionalRewardId = additionalRewardId);

    public IUniversalRewardPopupController setHeader(string header) => set(x => x.header = header);

    public IUniversalRewardPopupController setCustomTapToContinueText(string text) => set(x => x.tapText = text);

    public IUniversalRewardPopupController setRewardType(UniversalRewardRewardType rewardType) => set(x => x.look = rewardType);

    public IUniversalRewardPopupController setDelayToShow(float delayToShow) => set(x => x.delay = delayToShow);

    public IUniversalRewardPopupController setRewardPosition(Vector3 rewardPosition) =>
        set(x => x.startPosition = rewardPosition.X > float.NegativeInfinity ? rewardPosition : null);

    public IUniversalRewardPopupController setPopupToHide(Func<BasePopup?> popupToHide) => set(x => x.popupToHide = popupToHide);

    public IUniversalRewardPopupController setRewardFlyPath() => set(static x => x.isPathBent = true);

    public IUniversalRewardPopupController setAdditionalRewardText(string text) => set(x => x.additionalText = text);

    public IUniversalRewardPopupController setDefaultSortingOrder(int order) => set(x => x.defaultSortingOrder = order);

    public IUniversalRewardPopupController setRewardMultiplier(float rewardMultiplier) => set(x => x.multiplier = rewardMultiplier);

    public IUniversalRewardPopupController setPopupTypeToShow(Type type) => set(x => x.popupType = type);

    public IUniversalRewardPopupController setPresentsAppearTiming(float time) => set(x => x.presentsAppearTiming = time);

    public IUniversalRewardPopupController setRewardPivot(Vector2 pivot) => set(x => x.pivot = pivot);

    public IUniversalRewardPopupController setRewardOffset(RewardsPosition rewardPosition) => set(x => x.rowPosition = rewardPosition);

    public IUniversalRewardPopupController setCustomHideTrigger(string customHideTrigger) =>
        set(x => x.customHideTrigger = customHideTrigger);

    public IUniversalRewardPopupController setEventType(EventsType type) => set(x => x.eventType = type);

    public IUniversalRewardPopupController setClubChallengeContribution(bool isClubChallengeContribution) =>
        set(x => x.isClubChallengeContribution = isClubChallengeContribution);

    public IUniversalRewardPopupController setSeahorsePlace(int place) => set(x => x.seahorsePlace = place);

    public IUniversalRewardPopupController setTrigger(string trigger) => set(x => x.trigger = trigger);

    public IUniversalRewardPopupController setCharacterSprite(Sprite? character) => set(x => x.characterSprite = character);

    public IUniversalRewardPopupController setCharacterText(string text) => set(x => x.characterText = text);

    public IUniversalRewardPopupController setCharacterName(string text) => set(x => x.characterName = text);

    public IUniversalRewardPopupController setRewardType(RewardTypes type) => set(x => x.source = type);

    public IUniversalRewardPopupController setAdditionalBonusReward(int type) => set(x => x.additionalBonus = type);

    private UniversalRewardPopupController set(Action<RewardPopupSettings> change)
    {
        change(_next);
        return this;
    }
}
