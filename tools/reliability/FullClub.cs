using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Quest;

namespace Velmora.Tools.Reliability;

/// <summary>Players who have founded a club together, and ask anew whenever it has changed, as a game does.</summary>
public static class FullClub
{
    public const int SIZE = 30;

    /// <summary>Their level: they need no event but the club's quest to meet.</summary>
    public const int LEVEL = 25;

    /// <summary>What each reports of a won level for the club's quest.</summary>
    public static async Task<JObject> found(IReadOnlyList<Player> members)
    {
        foreach (var member in members)
        {
            await member.ask("uploadUserData", new JObject { ["userData"] = new JObject { ["currentLevel"] = LEVEL }, ["forceUpdate"] = true });
            await member.ask("getEventsStatus", new JObject { ["currentLevel"] = LEVEL });
        }
        var groupId = (await members[0].ask(CreateGroupCommand.name, new JObject { ["groupName"] = "Tea", ["isOpen"] = true }))["groupId"];
        foreach (var member in members.Skip(1))
            await member.ask(JoinGroupCommand.name, new JObject { ["groupId"] = groupId });
        foreach (var member in members)
            member.heard += name =>
            {
                if (name == GroupUpdatedCommand.name)
                    askAnew(member).forget();
            };
        var questId = (await members[0].ask(GetGroupQuestStatusCommand.name))["activeQuestId"];
        return new JObject { ["groupId"] = groupId, ["questId"] = questId, ["levelsCompleted"] = 1 };
    }

    /// <summary>Tells the club of a won level.</summary>
    public static Task report(Player member, JObject win) =>
        member.ask(GroupQuestUpdateCommand.name, new JObject(win) { ["commandKey"] = Guid.NewGuid().ToString() });

    private static async Task askAnew(Player member)
    {
        await member.tryAsk(GetUserGroupCommand.name);
        await member.tryAsk(GetGroupQuestStatusCommand.name);
    }
}
