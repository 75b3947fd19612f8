using Velmora.Game.Account.Social;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>What the shared row of a leaderboard shows.</summary>
public class LeaderboardRowContext : DataContext
{
    private const int MEDALS = 3;
    private const int OWN_LOOK = MEDALS + 1;

    /// <param name="hasReward">Whether a gift stands in the row.</param>
    public LeaderboardRowContext(int position, bool me, IAvatarProvider? avatar, string? name, int score, bool hasReward)
    {
        (this.me, this.position, this.score, this.hasReward) = (me, position, score, hasReward);
        this["avatar"] = avatar;
        this["name"] = name ?? "";
    }

    /// <summary>The place, from 1.</summary>
    public int position
    {
        get => getValue<int>();
        set
        {
            setValue(value);
            this["isTop"] = value <= MEDALS;
            this["medal"] = Math.Min(value, MEDALS) - 1;
            this["rowLook"] = me ? OWN_LOOK : value <= MEDALS ? value : 0;
        }
    }

    public bool me { get => getValue<bool>(); private set => setValue(value); }

    public int score { get => getValue<int>(); set => setValue(value); }

    public bool hasReward { get => getValue<bool>(); set => setValue(value); }
}
