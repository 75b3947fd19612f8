/*
 * Builds the leaderboard rows from the cup's data and picks the card beside them. While the cup
 * runs, the card says so even if a reward is already set.
 */
using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Cup.Screens;

/// <summary>The players of the cup by their places, and how it has ended for the player.</summary>
public sealed class DesignersCupLeaderboardContext : LeaderboardContext
{
    public const string NAME = "designersCupLeaderboard";

    public void fill(DesignersCupData data)
    {
        setLeaderboardAreaState(!data.eventIsOver ? DesignersCupLeaderboardState.InProgress
            : data.hasReward ? DesignersCupLeaderboardState.YouWon : DesignersCupLeaderboardState.NoPrize);
        // The sort is stable, so equal scores keep the order they came in. The list's index gives
        // the place: index 2 is place 3, and its reward is looked up for 3.
        var ranked = data.leaderboard.OrderByDescending(static entry => entry.score).ToList();
        // FindIndex gives -1 when the player isn't listed, and then no row of their own is
        // registered.
        if (ranked.FindIndex(isMe) is >= 0 and var own)
            registerContext("followPlayer", createRow(ranked[own], own));
        setItems(ranked.Select(createRow));

        DesignersCupPlayerItemContext createRow(LeaderboardEntry entry, int index) =>
            new(index + 1, isMe(entry), avatarOf(entry), entry.name, entry.score, data.getRewardForPosition(index + 1));
    }

    public void setLeaderboardAreaState(DesignersCupLeaderboardState state) => this["rightAreaState"] = state;
}
