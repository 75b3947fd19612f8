/*
 * Feeds the view of one prize box of the stars event through named values. The constructor fills
 * them from a reward of the reply; after that the methods change them as stars fly in or the box
 * is won. Star counts go through setMissingStars, which keeps the texts and the share in step with
 * _starsToGetReward. The win is shown by playWinAnimation, which brings the count to zero and then
 * changes the state.
 */
using System.Numerics;
using Velmora.Game.Content.Localization;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>A box that the player can win, and how far it is.</summary>
public sealed class StarsEventRewardGoalContext : DataContext
{
    private const string kEarnStarsLocalizationKey = "seEarnStars";
    private const string WIN_MESSAGE_TRIGGER = "action";
    private const string EARN_STARS_MESSAGE_TRIGGER = "action";
    private const float kEarnStarsIncreased = 0.25f;
    private const float kDelayToShowReward = 0.5f;
    private const int UNLIMITED = -1;

    private static readonly Vector2 PIVOT = new(1, 0);
    private static readonly Color NEXT_ITEM_COLOR = new(1, 0.92156863f, 0.015686275f, 1);

    private readonly ILocalizationManager _texts;
    private readonly int _level;
    private int _starsToGetReward;

    public StarsEventRewardGoalContext(
        int starsToGetReward, float progressToReward, bool playerCollectedReward, bool hasPlayerJustWonReward, int id,
        GetStarsEventCommand.Reward reward, ILocalizationManager texts)
    {
        (internalId, _level, _texts) = (id, reward.level, texts);
        // The order of these tests matters. A box won just now stays available, even if it is also
        // marked as collected or none are left, so that playWinAnimation still has a change to
        // show.
        state = hasPlayerJustWonReward ? State.RewardsAvailable
            : playerCollectedReward ? State.RewardWonByPlayer
            : reward.left == 0 ? State.NoRewardsLeft : State.RewardsAvailable;
        this["icon"] = reward.iconId;
        // A negative icon id becomes index 0, while "icon" keeps the id as it came.
        this["iconIndex"] = Math.Max(0, (int)reward.iconId);
        this["earnStarsColor"] = Color.white;
        this["isLimited"] = reward.left != UNLIMITED;
        // With 4 left, a box won just now shows 5 and another shows 4. An unlimited one shows no
        // number.
        this["prizeCount"] = reward.left == UNLIMITED ? "" : $"{reward.left + (hasPlayerJustWonReward ? 1 : 0)} {texts.getString("left")}";
        this["prizeWon"] = hasPlayerJustWonReward;
        this["starsTextVisible"] = true;
        this["progressBar"] = progressToReward;
        this["onClick"] = () => EventGifts.showHint(reward.rewardID, this["getTransform"], PIVOT);
        setMissingStars(starsToGetReward);
    }

    public enum State
    {
        RewardsAvailable = 0,
        RewardWonByPlayer = 1,
        NoRewardsLeft = 2,
    }

    /// <summary>Its key among the boxes of the reply.</summary>
    public int internalId { get; }

    public State state { get => getValue<State>(); private set => setValue(value); }

    /// <summary>Where the box stands in the world; zero while it is not shown.</summary>
    public Vector3 position => (this["getTransform"] as Func<Transform?>)?.Invoke()?.position ?? Vector3.Zero;

    public void markAsNext() => this["earnStarsColor"] = NEXT_ITEM_COLOR;

    public void addEarnStar() => setMissingStars(_starsToGetReward + 1);

    /// <summary>
    /// Stops at 1: 3 becomes 2, but 1 stays 1. The last star is left to playWinAnimation, which
    /// sets 0 itself.
    /// </summary>
    public void substructEarnStar() => setMissingStars(_starsToGetReward > 1 ? _starsToGetReward - 1 : _starsToGetReward);

    public async Task playWinAnimation()
    {
        await Delay.realSeconds(kDelayToShowReward);
        setMissingStars(0);
        this["starsTextVisible"] = false;
        state = State.RewardWonByPlayer;
        this["winMessageResetTrigger"] = WIN_MESSAGE_TRIGGER;
        this["winMessageTrigger"] = WIN_MESSAGE_TRIGGER;
    }

    /// <summary>
    /// The callback runs 0.25 seconds after the trigger is set, and the task ends once it has
    /// returned.
    /// </summary>
    public async Task playEarnStarsAnimation(Action? onIncreased)
    {
        this["earnStarsResetTrigger"] = EARN_STARS_MESSAGE_TRIGGER;
        this["earnStarsSetTrigger"] = EARN_STARS_MESSAGE_TRIGGER;
        await Delay.realSeconds(kEarnStarsIncreased);
        onIncreased?.Invoke();
    }

    private void setMissingStars(int stars)
    {
        _starsToGetReward = stars;
        this["earnStarsText"] = _texts.getString(kEarnStarsLocalizationKey).Replace("#", $"{stars}");
        this["progressText"] = $"{_level - stars}/{_level}";
        // With level 10 and 3 stars missing, the text is 7/10 and the share 0.7. The cast keeps
        // the fraction, and a level of 0 is divided by 1 instead.
        this["share"] = (float)(_level - stars) / Math.Max(1, _level);
    }
}
