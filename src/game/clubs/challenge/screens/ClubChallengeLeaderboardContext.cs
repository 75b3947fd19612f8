using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>The challenge's two leaderboards: the clubs, and the members of the player's own.</summary>
public sealed class ClubChallengeLeaderboardContext : LeaderboardContext
{
    public const string NAME = "clubChallengeLeaderboard";

    [InjectFromServiceLocator] private readonly IGroupIconsProvider _groupIconsProvider = null!;
    [InjectFromServiceLocator] private readonly IGroupMemberInfoProvider _memberInfoProvider = null!;

    private ClubChallengeData _data = ClubChallengeData.Empty;

    /// <summary>Whether the clubs are shown, and not the members.</summary>
    public bool leftTabVisibility { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Only another challenge goes back to the clubs: scores come in while the player reads either list.</summary>
    public void setData(ClubChallengeData data)
    {
        if (data.id != _data.id)
            showTab(isLeft: true);
        _data = data;
        var ownClub = _memberInfoProvider.getGroupInfo().userGroupResponse?.groupId;
        list("players", "playerFollowerContext", data.leaderboardPlayers.OrderByDescending(static one => one.score),
            (one, position) => new ClubChallengePlayerItemContext(position, isMe(one), avatarOf(one), one.name, one.score));
        list("clubs", "clubFollowerContext", data.leaderboardClubs.OrderByDescending(static one => one.score), (one, position) =>
            new ClubChallengeClubItemContext(position, one.clubID == ownClub, _groupIconsProvider.getIcon(one.icon), one.name, one.score,
                data.rewards.ElementAtOrDefault(position - 1)));
        this["isEmpty"] = data.leaderboardClubs.Count == 0;
    }

    [OnFieldsInjected]
    private void onInitialized()
    {
        this.setCommand("showLeaderboard", () => showTab(isLeft: true));
        this.setCommand("showMyClub", () => showTab(isLeft: false));
        showTab(isLeft: true);
        setData(_data);
        _memberInfoProvider.groupInfoChanged += _ => setData(_data);
    }

    private void showTab(bool isLeft) => (this["playersPosition"], this["clubsPosition"], leftTabVisibility) = (0, 0, isLeft);

    private void list<T>(string name, string nameOfOwnRow, IEnumerable<T> ranked, Func<T, int, ClubChallengeItemContext> createRow)
    {
        var rows = new List<IDataContext>();
        foreach (var one in ranked)
        {
            var row = createRow(one, rows.Count + 1);
            if (row.me)
                registerContext(nameOfOwnRow, createRow(one, row.position));
            rows.Add(row);
        }
        registerContext(name, new DataListContext(rows));
    }
}
