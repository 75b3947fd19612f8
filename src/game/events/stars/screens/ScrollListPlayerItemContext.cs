using System.Numerics;
using Velmora.Game.Account.Social;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Ui.Binding.Images;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>One row of the board, with the boxes that its player has won.</summary>
public sealed class ScrollListPlayerItemContext : LeaderboardRowContext
{
    private const float MY_SCORE_SCALE = 1.4f;
    private const float COMMON_SCORE_SCALE = 1;
    private const int LAST_GIFT_ICON = 7;

    private readonly List<GiftIconData> _gifts;

    public ScrollListPlayerItemContext(
        int position, bool me, IAvatarProvider avatar, string type, string? name, int score,
        Dictionary<int, GetStarsEventCommand.ReceivedRewards> receivedRewards, Dictionary<int, GetStarsEventCommand.Reward> rewards)
        : base(position, me, avatar, name, score, hasReward: false)
    {
        var scale = me ? MY_SCORE_SCALE : COMMON_SCORE_SCALE;
        _gifts = [.. receivedRewards.OrderBy(box => rewards.GetValueOrDefault(box.Key)?.level ?? int.MaxValue)
            .Select(static box => new GiftIconData(true, Math.Clamp((int)box.Value.iconId, 0, LAST_GIFT_ICON)))];
        this["type"] = type;
        this["scoreScale"] = new Vector3(scale, scale, 1);
        this["giftIcon"] = _gifts;
        setPosition(position);
    }

    public string? starTrigger { get => getValue<string>(); set => setValue(value); }

    public Transform? getStarRectTransform() => (this[nameof(getStarRectTransform)] as Func<Transform?>)?.Invoke();

    public void addScore() => score++;

    public void substractScore(int amount) => score -= amount;

    public void setScore(int stars) => score = stars;

    /// <param name="newPosition">From 1.</param>
    public void setPosition(int newPosition)
    {
        this["hasClimbed"] = newPosition < position;
        position = newPosition;
        (this["isTop1"], this["isTop2"], this["isTop3"], this["isNotInTop"]) = (position < 2, position < 3, position < 4, position > 3);
    }

    public void setLastBoxActive(bool active)
    {
        if (_gifts.Count == 0)
            return;
        _gifts[^1] = _gifts[^1] with { isActive = active };
        this["giftIcon"] = _gifts;
    }
}
