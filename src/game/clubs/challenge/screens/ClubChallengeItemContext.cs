using Velmora.Game.Account.Social;
using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>What the rows of the challenge's leaderboards share.</summary>
public abstract class ClubChallengeItemContext : LeaderboardRowContext
{
    private const int LAST_ICON = 3;

    protected ClubChallengeItemContext(int position, bool me, IAvatarProvider? avatar, string? name, int score, bool hasReward)
        : base(position, me, avatar, name, score, hasReward)
    {
        (this["awardIconVisibility"], this["itemSprite"]) = (position <= LAST_ICON, Math.Min(LAST_ICON, position - 1));
        this["awardIcon"] = Math.Min(LAST_ICON, position) - 1;
    }
}
