/*
 * Fills one row's icons and its gift hint from the place. Whether a row has a gift depends on the
 * place alone, not on the reward's id.
 */
using System.Numerics;
using Velmora.Game.Account.Social;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Cup.Screens;

/// <summary>One row of the cup's leaderboard.</summary>
public sealed class DesignersCupPlayerItemContext : LeaderboardRowContext
{
    private const int TOP_POSITIONS = 5;
    private const int LAST_ICON_GIFT = 4;

    private static readonly Vector2 PIVOT = new(0.7f, 0);

    public DesignersCupPlayerItemContext(int position, bool me, IAvatarProvider avatar, string? name, int score, int rewardId)
        : base(position, me, avatar, name, score, hasReward: position <= TOP_POSITIONS)
    {
        this["type"] = null;
        // Places 1 to 5 give icons 0 to 4, and later places stay at 4.
        this["giftIcon"] = Math.Min(LAST_ICON_GIFT, position - 1);
        // Place 5 gives 4, and every place from 6 on shares icon 5.
        this["positionIcon"] = Math.Min(TOP_POSITIONS, position - 1);
        this["giftClick"] = () => EventGifts.showHint(hasReward ? rewardId : 0, this["giftIconTransform"], PIVOT);
    }
}
