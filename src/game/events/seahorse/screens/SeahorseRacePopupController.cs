/*
 * Leads the race popup through its stages: intro, track, small overlays, reward and gift. It
 * writes to SeahorseRaceEventContext what is bound, and calls SeahorseRacePopup for what moves.
 * Both ways to the track pass through showTrack, which fills the lanes, opens the popup, sets the
 * start positions and has the standings saved. A claim runs showGift, which hides the popup and
 * then calls the subscribers.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Events.Seahorse.Screens.SeahorseRaceEventContext;
using static Velmora.Game.Events.Seahorse.Screens.SeahorseRacePlayerItem;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <inheritdoc/>
public sealed class SeahorseRacePopupController(SeahorseRaceEventContext context, Func<IPopupManager> getPopupManager)
    : ISeahorseRacePopupController
{
    private const string REWARD_LOCALIZATION_KEY = "srRewardDescription";

    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly ILocalizationManager _texts = null!;
    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopup = null!;
    [InjectFromServiceLocator] private readonly ISeahorseRaceUserDataProvider _standings = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    private SeahorseData _data = SeahorseData.Empty;
    private Action? _onRewardClaimed;
    /// <summary>
    /// The gift under way, or the last one. A new claim is ignored until it has completed.
    /// </summary>
    private Task _gift = Task.CompletedTask;

    private SeahorseRacePopup? popup => getPopupManager().getPopup<SeahorseRacePopup>(false);

    public bool isTrackShown => context is { popupTab: Tab.Leaderboard, miniPopup: false };

    public void subscribeOnRewardClaimed(Action action) => _onRewardClaimed += action;

    public void unsubscribeOnRewardClaimed(Action action) => _onRewardClaimed -= action;

    public void subscribeOnContinueClicked(Action action) => context.continueClick += action;

    public void unsubscribeOnContinueClicked(Action action) => context.continueClick -= action;

    public void showIntroPopupState(SeahorseData seahorseData, Action onJoinClick)
    {
        context.introClick = onJoinClick;
        show(Tab.Intro);
    }

    public SeahorseRacePopup? showLeaderboardPopupState(SeahorseData seahorseData)
    {
        var track = showTrack(seahorseData);
        track?.playTransitionFromIntroToLeaderboardState().forget();
        track?.setRewards(seahorseData.rewards);
        return track;
    }

    public async Task showLeaderboardPopupStateWithMoveAnimation(SeahorseData seahorseData)
    {
        if (showTrack(seahorseData) is not { } track)
            return;
        await track.movePlayers();
        track.setRewards(seahorseData.rewards);
    }

    public void showRewardPopupAnimation() => context.setAppearAfterWinPopupTrigger();

    public async Task showRewardPopupState(int rewardPlace)
    {
        context.rewardDescription = _texts.getString(REWARD_LOCALIZATION_KEY).withPlace(rewardPlace, _texts);
        (context.rewardChest, context.closeBtnActive) = (rewardPlace - 1, false);
        await show(Tab.Reward).closed();
        // showGift hides the popup before it calls the subscribers, so without this wait the
        // caller could go on before they have run.
        await _gift;
    }

    /// <summary>
    /// The tab is set before the overlay is switched on, so that it doesn't come up with the words
    /// of the last one; the two methods below do the same.
    /// </summary>
    public void showTimesOverMiniPopup() => (context.miniPopupTab, context.miniPopup) = (MiniTab.TimesOver, true);

    public void showRaceOverMiniPopup() => (context.miniPopupTab, context.miniPopup) = (MiniTab.RaceOver, true);

    public void showYouWonMiniPopup() => (context.miniPopupTab, context.miniPopup) = (MiniTab.YouWon, true);

    public void hideMiniPopup() => context.miniPopup = false;

    public void setCloseButtonActive(bool isActive) => context.closeBtnActive = isActive;

    // New rows would put every seahorse back at the start.
    public void setData(SeahorseData data)
    {
        if (popup is not { IsActiveOnScene: true })
            fill(data);
    }

    public Task playClaimPulseAnimation(int playerPosition)
    {
        // The popup only calls back, so this flag carries the tap into the wait, which ends at the
        // tap or when the popup closes.
        var isTapped = false;
        popup?.playPulseAnimation(() => isTapped = true, playerPosition);
        return popup.closedOr(() => isTapped);
    }

    [OnFieldsInjected]
    private void onInitialized()
    {
        context.showPopup = () => getPopupManager().showPopup<SeahorseRacePopup>();
        // With an empty action at the bottom both can be called before anybody subscribes, and
        // removing the last subscriber doesn't leave null.
        context.introClick = context.continueClick = static () => { };
        context.claimClick = onClaimClick;
        // When the intro is opened as an explanation, its button only switches back to the track.
        context["showInfo"] = () => showIntroPopupState(_data, () => context.popupTab = Tab.Leaderboard);
        context["play"] = () =>
        {
            hidePopup();
            context.model?.runCommand(PlayWithEvents.COMMAND);
        };
    }

    private void fill(SeahorseData data)
    {
        // Data without a leaderboard is dropped: the last rows stay, and showGift goes on reading
        // its reward from the older _data.
        if (data.leaderboard != null)
            context.fill(_data = data);
    }

    private SeahorseRacePopup? show(Tab tab)
    {
        (context.miniPopup, context.popupTab) = (false, tab);
        // A popup that is just hiding doesn't count as open and is shown again.
        return popup is { IsActiveOnScene: true, isHidingNow: false } ? popup : getPopupManager().showPopup<SeahorseRacePopup>();
    }

    private SeahorseRacePopup? hidePopup() => getPopupManager().hideIfOpen<SeahorseRacePopup>();

    private SeahorseRacePopup? showTrack(SeahorseData data)
    {
        // The rows have to be there before setStartPosition looks for their items. Saving comes
        // last, because createPopupData changes the standings.
        fill(data);
        var track = show(Tab.Leaderboard);
        track?.setStartPosition(createPopupData(data), data.maxScore);
        _playerPersistenceManager.saveSoon();
        return track;
    }

    /// <summary>
    /// More than a read: it also marks each saved standing as shown, so call it once for a showing.
    /// A racer without a saved standing gets the place of the row and score 0 twice, and so doesn't
    /// swim.
    /// </summary>
    private List<SeahorseDataPlayerItemData> createPopupData(SeahorseData data) => [.. (data.leaderboard ?? []).Select((racer, index) =>
    {
        var isMe = racer.deviceId == _deviceIdentifierProvider.getDeviceId();
        if (_standings.getSavedItem(racer.deviceId) is not { } saved)
            return new SeahorseDataPlayerItemData(index + 1, index + 1, 0, 0, isMe);
        // A place for which the racer has received a reward takes precedence over the saved one.
        if (racer.receivedRewardPlace != 0)
            saved.currentPosition = racer.receivedRewardPlace;
        // Copied before setShowedInPopup, as the popup needs the standing from before this
        // showing.
        var swim = new SeahorseDataPlayerItemData(saved.currentPosition, saved.prevPosition, saved.prevScore, saved.currentScore, isMe);
        saved.alreadyClaimed = saved.currentScore == data.maxScore;
        saved.setShowedInPopup();
        return swim;
    })];

    private void onClaimClick()
    {
        // Presses during a gift are ignored. rewardChest counts from 0, showGift from 1.
        if (_gift.IsCompleted)
            (_gift = showGift(context.rewardChest + 1)).forget();
    }

    private async Task showGift(int place)
    {
        // Place 3 gives the first type plus 2, so the types must follow one another in the enum.
        // For a place out of range no type is set.
        if (place is >= 1 and <= SeahorseData.PRIZES_COUNT)
            _rewardPopup.setRewardType(UniversalRewardRewardType.REWARD_SEAHORSE_FIRST + (place - 1));
        await _rewardPopup.setHeader(REWARD_LOCALIZATION_KEY)
            .setEventType(IUniversalRewardPopupController.EventsType.Seahorse).setSeahorsePlace(place)
            .setPopupToHide(hidePopup).showAsGift(_data.rewardToApply);
        hidePopup();
        (var listeners, _onRewardClaimed) = (_onRewardClaimed, null);
        // The list was emptied before this call, so a subscriber hears of one claim only, and one
        // that subscribes again from here waits for the next.
        listeners?.Invoke();
    }
}
