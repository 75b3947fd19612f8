using System.Numerics;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Rewards;

/// <summary>
/// Presents a reward that has been granted already, as a gift that the player opens. The setters describe it and can be
/// chained. The header, the source, the delay, the entry trigger and the texts stay as the last caller left them; all else
/// holds for one popup. There is no queue: wait for the claim before showing the next.
/// </summary>
public interface IUniversalRewardPopupController
{
    /// <summary>Where the row of entries stands.</summary>
    enum RewardsPosition
    {
        Mid = 0,
        Left = 1,
        Right = 2,
        ClubQuest = 3,
    }

    /// <summary>The live event that gives the reward, which decides how the gift comes in.</summary>
    enum EventsType
    {
        None = 0,
        BirdieBounty = 1,
        StarsEvent = 2,
        StarsEventForBegginers = 3,
        ClubQuest = 4,
        DesignersCup = 5,
        KittyRise = 6,
        ClubChallange = 7,
        Seahorse = 8,
        IslandQuest = 9,
        StarRush = 10,
    }

    /// <summary>Raised when everything has flown to its place, for those who listened when <see cref="showPopup"/> was called.</summary>
    event Action onRewardClaimed;

    /// <summary>Calls back once, when everything has flown to its place.</summary>
    IUniversalRewardPopupController awaitRewardClaim(Action claimed);

    IUniversalRewardPopupController setRewardId(int rewardId);

    /// <summary>A reward that is not in the configuration.</summary>
    IUniversalRewardPopupController setReward(RewardsConfig.RewardItem customReward);

    /// <summary>A bonus that is shown and collected after the reward.</summary>
    IUniversalRewardPopupController setAdditionalReward(int additionalRewardId);

    /// <param name="header">The key of a text.</param>
    IUniversalRewardPopupController setHeader(string header);

    /// <param name="text">A text, not a key.</param>
    IUniversalRewardPopupController setCustomTapToContinueText(string text);

    IUniversalRewardPopupController setRewardType(UniversalRewardRewardType rewardType);

    IUniversalRewardPopupController setDelayToShow(float delayToShow);

    /// <summary>Lets the gift fly in from a place in the world.</summary>
    IUniversalRewardPopupController setRewardPosition(Vector3 rewardPosition);

    /// <param name="popupToHide">Hides the screen that the gift comes from; called when the gift no longer needs it.</param>
    IUniversalRewardPopupController setPopupToHide(Func<BasePopup?> popupToHide);

    /// <summary>Bends the gift's way in to the other side.</summary>
    IUniversalRewardPopupController setRewardFlyPath();

    /// <summary>Calls back once, when the popup is gone.</summary>
    IUniversalRewardPopupController setPopupClosedCallback(Action onPopupClosed);

    IUniversalRewardPopupController setAdditionalRewardText(string text);

    IUniversalRewardPopupController setDefaultSortingOrder(int order);

    /// <summary>Shows this share of the reward's currencies.</summary>
    IUniversalRewardPopupController setRewardMultiplier(float rewardMultiplier);

    /// <param name="type"><see cref="UniversalRewardPopup"/> or a class derived from it.</param>
    IUniversalRewardPopupController setPopupTypeToShow(Type type);

    /// <summary>The seconds from the tap on the gift to its entries.</summary>
    IUniversalRewardPopupController setPresentsAppearTiming(float time);

    IUniversalRewardPopupController setRewardPivot(Vector2 pivot);

    IUniversalRewardPopupController setRewardOffset(RewardsPosition rewardPosition);

    /// <summary>A trigger of the popup's animator that ends it, in place of the usual closing.</summary>
    IUniversalRewardPopupController setCustomHideTrigger(string customHideTrigger);

    IUniversalRewardPopupController setEventType(EventsType type);

    IUniversalRewardPopupController setClubChallengeContribution(bool isClubChallengeContribution);

    IUniversalRewardPopupController setSeahorsePlace(int place);

    /// <summary>A trigger with which the popup comes in when no event gives the reward.</summary>
    IUniversalRewardPopupController setTrigger(string trigger);

    IUniversalRewardPopupController setCharacterSprite(Sprite? character);

    IUniversalRewardPopupController setCharacterText(string text);

    IUniversalRewardPopupController setCharacterName(string text);

    IUniversalRewardPopupController setRewardType(RewardTypes type);

    /// <summary>Which of the three medals goes with the bonus, from 0.</summary>
    IUniversalRewardPopupController setAdditionalBonusReward(int type);

    /// <summary>Calls back once, when the player opens the gift.</summary>
    IUniversalRewardPopupController awaitShowRewards(Action rewardsShown);

    /// <summary>Calls back once, when the player taps to collect.</summary>
    IUniversalRewardPopupController awaitStartClaimingRewards(Action startClaimingRewards);

    void showPopup();
}
