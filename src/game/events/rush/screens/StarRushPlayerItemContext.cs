/*
 * Holds one racer's score and progress and answers a press on the gift. Score changes go through
 * setScore, which keeps the score and the progress bar in step.
 */
using System.Numerics;
using Velmora.Game.Account.Social;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>One racer's row.</summary>
public sealed class StarRushPlayerItemContext : LeaderboardRowContext
{
    private readonly int _maxStars;

    public StarRushPlayerItemContext(int position, bool me, IAvatarProvider avatarProvider, string? name, int score,
        int rewardId, int maxStars)
        : base(position, me, avatarProvider, name, score, hasReward: position == 1)
    {
        // Must be set before setScore runs below, which divides by it.
        _maxStars = maxStars;
        // Only the first place has a reward; other rows pass 0.
        this["giftClick"] = () => EventGifts.showHint(hasReward ? rewardId : 0, this["giftIconTransform"], Vector2.Zero, 0);
        setScore(score);
    }

    public void addScore() => setScore(score + 1);

    public void substractScore(int stars) => setScore(score - stars);

    public void setScore(int stars)
    {
        score = stars;
        // The lower bound of 1 prevents a division by zero; 5 of 20 stars give 0.25.
        this["progress"] = (float)stars / Math.Max(1, _maxStars);
    }
}
