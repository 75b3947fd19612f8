using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Economy.Rewards.Flights;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Economy.Rewards.IUniversalRewardPopupController;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>How the gift comes in.</summary>
public sealed partial class UniversalRewardPopupContext
{
    private const float ROOM_GIFT_DELAY = 0.8f;
    private const float GIFT_FLIGHT_PAUSE = 0.5f;
    private const float GIFT_FLIGHT_TIME = 1.2f;
    private const float AUTOMATIC_OPENING_DELAY = 1.5f;

    private bool _isGiftFlying;

    private GiftEntrance? entrance => getEntrance(settings.eventType, settings.isClubChallengeContribution, settings.seahorsePlace);

    /// <summary>The gift appears in its place.</summary>
    public void appearRewardItem(EventsType eventType, bool isClubChallengeContribution, string? customTrigger, int seahorsePlace)
    {
        if (getEntrance(eventType, isClubChallengeContribution, seahorsePlace)?.inPlace is { } entry)
        {
            popupTrigger = entry;
            return;
        }
        popupTrigger = string.IsNullOrEmpty(customTrigger) ? "entryAuto" : customTrigger;
        rewardItemTrigger = popupTrigger == "entryOneShot" ? "entryAuto" : popupTrigger;
    }

    /// <summary>The gift flies in from its place on another screen.</summary>
    public void playRewardCustomLogic(Vector3 rewardPosition, Func<BasePopup?>? popupToHide, bool inCenter)
    {
        _isGiftFlying = true;
        setSortingOrder(false, -1);
        _calls.after(GIFT_FLIGHT_PAUSE, () =>
        {
            rewardGiftTransform?.Invoke()?.position = rewardPosition;
            SoundManager.play(SoundKeys.GOAL_COMPLETE);
            popupTrigger = entrance?.flown ?? "entryCustom";
            if (entrance?.giftFlown != "")
                rewardItemTrigger = entrance?.giftFlown ?? "entryAuto";
        });
        _calls.after(2 * GIFT_FLIGHT_PAUSE, () => flyGiftIn(popupToHide, inCenter));
        _calls.after(2 * GIFT_FLIGHT_PAUSE + GIFT_FLIGHT_TIME, () => _isGiftFlying = false);
    }

    /// <summary>Opens the gift in a moment, unless the player is quicker.</summary>
    public void showItemsAutomatically() => _calls.after(AUTOMATIC_OPENING_DELAY, openGift);

    /// <summary>As the event says that gives the gift; null where none does.</summary>
    private static GiftEntrance? getEntrance(EventsType eventType, bool isClubChallengeContribution, int seahorsePlace) =>
        eventType == EventsType.None ? null
        : LiveEvents.profiles.FirstOrDefault(one => one.giver == eventType)?.getGiftEntrance(isClubChallengeContribution, seahorsePlace);

    private void showLookWhenDue()
    {
        var delay = entrance is { lookDelay: > 0 and var own } ? own : settings.source == RewardTypes.ROOM_COMPLETE ? ROOM_GIFT_DELAY : 0;
        rewardGiftItem = delay > 0 ? -1 : (int)settings.look;
        if (delay > 0)
            _calls.after(delay, () => rewardGiftItem = (int)settings.look);
    }

    private void flyGiftIn(Func<BasePopup?>? popupToHide, bool isBentOtherWay)
    {
        popupToHide?.Invoke();
        if (!settings.isStarsEvent)
            rewardItemTrigger = "entryFly";
        if (rewardGiftTransform?.Invoke() is { } gift && rewardTargetTransform?.Invoke() is { } target)
            gift.flyInArc(target.position, isBentOtherWay ? -ARC_BEND : ARC_BEND, GIFT_FLIGHT_TIME, Ease.InCubic);
    }
}
