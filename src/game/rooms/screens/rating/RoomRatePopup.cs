/*
 * Takes one tap on a row of stars and turns it into a rating from 1 up. initialize must name the
 * room before the tap, because onStarClick starts rate, which tracks and stores the rating under
 * that room. rate then fades the stars, brings back the earned ones one by one and raises onRated
 * last, so a listener can move on without cutting the animation short.
 */
using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Sound;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Rating;

/// <summary>Asks for stars for a finished room. The first tap counts; it is the story that takes the popup away.</summary>
public sealed class RoomRatePopup : UnclosablePopup
{
    private const string TRANSITION_TO_REWARD_TRIGGER = "TransitionToReward";
    private const string HIDE_TEXT_TRIGGER = "HideText";
    private const float HideAnimationDuration = 0.05f;
    private const float ShowAnimationDuration = 0.5f;
    private const float DelayBetweenStarsAppearance = 0.12f;
    private const float POP_STEP = 2f / 15;

    [Field] private Label _topDescription = null!;
    [Field] private List<Image> _stars = [];
    [Field] private Sprite _emptyStar = null!;
    [Field] private Sprite _filledStar = null!;

    private int _roomID;
    private int _rating;

    public event Action<int>? onRated;

    /// <summary>It follows a dialogue that the player has been tapping through.</summary>
    protected override bool comesUnasked => true;

    public void initialize(string roomName, int roomID, ILocalizationManager localizationManager) =>
        (_roomID, _topDescription.text) = (roomID, localizationManager.translate(roomName));

    public void onStarClick(int starIndex)
    {
        // Indexes start at 0: a tap on index 2 gives a rating of 3 and fills stars 0, 1 and 2.
        _rating = starIndex + 1;
        for (var i = 0; i < _stars.Count; i++)
            _stars[i].sprite = i <= starIndex ? _filledStar : _emptyStar;
        // Locked before rate starts, so a second tap can't store or track another rating while the
        // first plays out.
        getStarButtons().ForEach(static button => button.interactable = false);
        rate().forget();
    }

    public Task playHideStarsAnimation() => Task.WhenAll(_stars.Select(static star => star.tweenAlpha(0, HideAnimationDuration).finished));

    public void playTransitionToReward() => get<Animator>()?.setTrigger(TRANSITION_TO_REWARD_TRIGGER);

    public void hideText() => get<Animator>()!.setTrigger(HIDE_TEXT_TRIGGER);

    public void onRateComplete() => onRated?.Invoke(_rating);

    public List<Button> getStarButtons() => _stars.ConvertAll(static star => star.get<Button>()!);

    protected override void onEnabled()
    {
        // Undoes what the last rating left behind: locked buttons, and unearned stars that were
        // switched off.
        foreach (var star in _stars)
        {
            star.color = Color.white;
            star.get<Button>()!.interactable = true;
            star.sceneObject.setActive(true);
        }
        base.onEnabled();
    }

    /// <summary>
    /// Three steps of 2/15 seconds make 0.4 in all. The next star starts after 0.12, so
    /// neighbouring pops overlap.
    /// </summary>
    private static void pop(Image star)
    {
        star.color = Color.white;
        star.transform.localScale = new Vector3(0.5f);
        var steps = Tween.sequence().on(star.transform);
        foreach (var size in (float[])[1.35f, 0.85f, 1])
            steps.append(star.transform.tweenScale(size, POP_STEP).ease(Ease.InOutSine));
        if (star.sceneObject.isActive)
            SoundManager.play(UISoundKeys.SELECT);
    }

    private async Task rate()
    {
        GameSession.Instance!.InvokeTrackingEvent(Tracking.Tracking.ROOM_RATE, new TrackingParam((_roomID, _rating)));
        // Changes the held ratings in place, which doesn't raise onDataChanged; the cards show it
        // when RoomsContext next reads the ratings.
        GameSession.service<RoomRateDataHolder>().getData().setRatingForRoomID(_roomID, _rating);
        await playHideStarsAnimation();
        foreach (var star in _stars.Skip(_rating))
            star.sceneObject.setActive(false);
        // Switched-off stars take their turn too, only without a sound, so the wait is the same
        // for each rating.
        foreach (var star in _stars)
        {
            pop(star);
            await Delay.seconds(DelayBetweenStarsAppearance, token: lifetimeToken);
        }
        // Longer than one pop, so the last star has settled before onRated is raised.
        await Delay.seconds(ShowAnimationDuration, token: lifetimeToken);
        onRateComplete();
    }
}
