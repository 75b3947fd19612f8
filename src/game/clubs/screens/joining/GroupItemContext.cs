using Velmora.Game.Clubs.Net;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Joining;

/// <summary>A club in a list.</summary>
public sealed class GroupItemContext : DataContext
{
    private GroupItemContext(GroupSummary club, Sprite? icon, Action<int>? groupPressedCallback, string itemType)
    {
        this["membersCount"] = club.membersCount;
        this["maxMembersCount"] = club.maxMembers;
        this["groupName"] = club.groupName;
        this["score"] = club.score;
        this["icon"] = icon;
        this["pressGroup"] = () => groupPressedCallback?.Invoke(club.groupId);
        this["itemType"] = itemType;
    }

    public static GroupItemContext createTopItem(GroupSummary club, Sprite? icon, Action<int>? groupPressedCallback) =>
        new(club, icon, groupPressedCallback, "top");

    public static GroupItemContext createUsualItem(GroupSummary club, Sprite? icon, Action<int>? groupPressedCallback) =>
        new(club, icon, groupPressedCallback, "usual");
}
