/*
 * Gives the climb's flows their shared services and steps. A flow reads the climb through data,
 * pays with payGifts, plays its screens through the context, and hands the list of paid rewards to
 * showGifts. Paying and showing are separate, so a flow can pay before the play-back and present
 * the gifts after it.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>What the flows that show the climb work with.</summary>
public abstract class KittyRiseFlow(KittyRiseEventContext context) : AsyncEventFlow
{
    [InjectFromServiceLocator] protected readonly IKittyRiseDataRequester _requester = null!;
    [InjectFromServiceLocator] protected readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] protected readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] protected readonly IKittyRiseDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] protected readonly IKittyRiseDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] protected readonly IKittyRiseExpirationMonitor _expirationMonitor = null!;
    [InjectFromServiceLocator] protected readonly KittyRiseGifts _gifts = null!;
    [InjectFromServiceLocator] protected readonly IUniversalRewardPopupController _rewardPopup = null!;

    protected KittyRiseEventContext screen => context;

    /// <summary>
    /// Read from the holder at each use, so after requestStatus or payGifts the same property gives
    /// the new state.
    /// </summary>
    protected KittyRiseData data => _dataHolder.getData();

    protected KittyRiseSaveData save => _playerPersistenceManager.player.kittyRiseSaveData;

    protected Task requestStatus() => _requester.requestAsync(GetKittyRiseCommand.ActionType.Status).patiently();

    /// <returns>The rewards that have been paid now.</returns>
    protected List<int> payGifts(RewardTypes source)
    {
        var paid = _gifts.pay(data, source);
        // withoutPaid counts the notes that pay has just written, so it must come second. With
        // platform 3 and platforms 1 to 3 noted as paid, the count of 3 is enough and
        // rewardToApply becomes 0. The cooldown is taken from the monitor, not from the stored
        // data.
        _dataSetter.setData(_gifts.withoutPaid(data) with { cooldown = _expirationMonitor.remainingSeconds });
        return paid;
    }

    protected async Task showGifts(List<int> rewardIds)
    {
        // One popup at a time, in the order of payment; an empty list shows nothing.
        foreach (var rewardId in rewardIds)
            await _rewardPopup.setHeader("kittyRiseReward").setEventType(IUniversalRewardPopupController.EventsType.KittyRise)
                .setRewardType(UniversalRewardRewardType.REWARD_BOX_PURPLE).showAsGift(rewardId);
    }

    /// <summary>Shows the page that explains the event.</summary>
    /// <returns>Whether the player has gone on from it; false where they have closed it.</returns>
    protected async Task<bool> explain()
    {
        var isPressed = false;
        screen.subscribeOnNextBtnPressed(onPressed);
        // Ends on either the press or the closing. A press leaves the popup open, so that the
        // caller can go on in it.
        await screen.showKittyRiseJoinPopup().closedOr(() => isPressed);
        screen.unsubscribeOnNextBtnPressed(onPressed);
        return isPressed;

        void onPressed() => isPressed = true;
    }
}
