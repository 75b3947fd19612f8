using System.Numerics;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>A club's row, with the gift that its place wins.</summary>
public sealed class ClubChallengeClubItemContext : ClubChallengeItemContext
{
    private static readonly Vector2 PIVOT = new(0.7f, 0);

    public ClubChallengeClubItemContext(int position, bool me, Sprite? clubIcon, string? name, int score, int rewardId)
        : base(position, me, null, name, score, hasReward: rewardId > 0)
    {
        this["clubIcon"] = clubIcon;
        this.setCommand("giftClick", () => EventGifts.showHint(rewardId, this["giftIconTransform"], PIVOT));
    }
}
