/*
 * Controls the star rush popup: its page, its buttons and the flight of newly won stars. Incoming
 * data goes through fill, which collects scores; showPopupWithState opens the popup, turns the
 * collected scores into a gain and starts the animation. The leaderboard context holds the row
 * that is changed, and the flow that joins the race listens to onBegin.
 */
using System.Numerics;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Sound;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>Opens the race's popup, and lets the stars that were won since it was last open fly to the player's row.</summary>
public sealed class StarRushPopupContext : DataContext
{
    public const string NAME = "starRushPopup";

    private const float DelayBeforePlayingStarAnimations = 0.75f;

    private readonly Func<IPopupManager> _getPopupManager;
    /// <summary>
    /// Scores since the popup was last shown. The gain is the highest less the lowest, so 4, 6 and
    /// 7 let 3 stars count as news.
    /// </summary>
    private readonly List<int> _scoresHistory = [];

    [InjectFromServiceLocator] private readonly IStarRushDataHolder _starRushDataHolder = null!;

    private Routine? _currentRouitine;
    private int _raceId;

    public StarRushPopupContext(Func<IPopupManager> popupManager)
    {
        _getPopupManager = popupManager;
        showCloseButton();
        // Switches the page only; the popup is not opened again, so no stars are replayed.
        this["next"] = () => { state = StarRushPopupState.LEADERBOARD; };
        this["showInfo"] = () => { state = StarRushPopupState.INTRO1; };
        this["begin"] = () => onBegin?.Invoke();
        this["giftIconClick"] =
            () => EventGifts.showHint(_starRushDataHolder.getData().rewardId, this["giftIconTransform"], Vector2.Zero, 0);
        // The popup is hidden before the command runs, so it does not stay over what the command
        // opens.
        this["play"] = () =>
        {
            hidePopup();
            model?.runCommand(PlayWithEvents.COMMAND);
        };
    }

    /// <summary>The player wants to join.</summary>
    public event Action? onBegin;

    public StarRushPopupState state { get => getValue<StarRushPopupState>(); private set => setValue(value); }

    public bool closeButtonVisibility { get => getValue<bool>(); private set => setValue(value); }

    public string? targetItemTrigger { get => getValue<string>(); set => setValue(value); }

    public string? setBigStarTrigger { get => getValue<string>(); private set => setValue(value); }

    private StarRushLeaderboardContext leaderboard => model!.getContext<StarRushLeaderboardContext>(StarRushLeaderboardContext.NAME)!;

    public void showCloseButton() => closeButtonVisibility = true;

    public void hideCloseButton() => closeButtonVisibility = false;

    public void fill(StarRushData data)
    {
        // The stars of the last race are not news in this one.
        if (data.id != _raceId || !data.joined)
            _scoresHistory.Clear();
        // Stored after the comparison above, which needs the id of the previous data.
        _raceId = data.id;
        _scoresHistory.Add(data.currentStars);
    }

    public StarRushPopup? showPopupWithState(StarRushPopupState newState)
    {
        state = newState;
        var popup = _getPopupManager().showPopup<StarRushPopup>();
        var stars = _starRushDataHolder.getData().currentStars;
        // A flight still running from an earlier opening would go on changing the score, so it
        // stops before the row is set.
        _currentRouitine?.stop();
        leaderboard.setScore(stars);
        // The gain is worked out here, before the history is cleared below. Without a popup there
        // is no animation, but the history still starts afresh.
        if (popup != null && _scoresHistory.Count > 0)
            _currentRouitine = popup.run(animateScore(_scoresHistory.Max() - _scoresHistory.Min()));
        _scoresHistory.Clear();
        // The score just shown is the base for the next gain.
        _scoresHistory.Add(stars);
        return popup;
    }

    public StarRushPopup? hidePopup() => _getPopupManager().hideIfOpen<StarRushPopup>();

    private IEnumerator<Wait> animateScore(int scoreToAdd)
    {
        if (scoreToAdd == 0)
            yield break;
        // The row steps back to the old score and each landing adds one: with 7 stars and a gain
        // of 3 it starts at 4.
        leaderboard.substractScore(scoreToAdd);
        yield return Wait.seconds(DelayBeforePlayingStarAnimations);
        setBigStarTrigger = "SendStar";
        // The flight may launch fewer stars than were won, so its end sets the row to the current
        // score from the holder.
        yield return Wait.forSteps(new StarRushFlyingStarAnimation().play(scoreToAdd, () => this,
            () => model!.getContext<StarRushFlyItemsContext>(StarRushFlyItemsContext.NAME)!, () => leaderboard,
            onStarLanded, () => leaderboard.setScore(_starRushDataHolder.getData().currentStars)));
    }

    private void onStarLanded()
    {
        leaderboard.addScore();
        SoundManager.play(UISoundKeys.STAR_APPEARED);
        HapticEvents.controller?.onBoosterLandedOnDailyLuck();
    }
}
