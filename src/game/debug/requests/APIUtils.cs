using Velmora.Game.Account.Login;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Quest;
using Velmora.Game.Content.Configs;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Requests;

/// <summary>Acts on the server as other players would. It lets only testers do so, and only for players that they have made up.</summary>
public static class APIUtils
{
    public const string FAKE_PREFIX = "FakeUser_";

    private const int SHOWN_ID_LENGTH = 4;

    private static GroupMemberInfo club => GameSession.service<IGroupMemberInfoProvider>().getGroupInfo();

    public static string generateDeviceId() => FAKE_PREFIX + Guid.NewGuid();

    public static int getMyGroupId() => club.groupId;

    public static async Task addFakePlayerToTheGroup()
    {
        var (fakeId, groupId) = (generateDeviceId(), getMyGroupId());
        if (groupId == 0)
            throw new ServerResponseException("Join a club first.");
        // Its name is shown to the club, so it must not be the whole id.
        var progress = new PlayerData(GameSession.service<IConfigProvider>())
        {
            name = fakeId[..(FAKE_PREFIX.Length + SHOWN_ID_LENGTH)],
            currentLevel = player.currentLevel,
        };
        await createUserOnServer(fakeId);
        await uploadPlayerData(fakeId, "", progress);
        await joinToGroup(fakeId, groupId);
        Log.info($"User {progress.name} joined to the group: {groupId}");
    }

    public static Task createUserOnServer(string newDeviceId) => ask(new CreateUserCommand(newDeviceId));

    public static Task uploadPlayerData(string playersId, string facebookId, PlayerData playerData) =>
        ask(new UploadUserDataCommand(playerData, playersId, "", facebookId,
            getCurrentTimestamp(World.current.clock.localNow.DateTime), true));

    /// <summary>The seconds from 1970 to a moment of the device's own time.</summary>
    public static int getCurrentTimestamp(DateTime dateTime) => (int)(dateTime - DateTime.UnixEpoch).TotalSeconds;

    public static Task joinToGroup(string playersId, int groupId) =>
        ask(new JoinGroupCommand(playersId, groupId, JoinGroupCommand.Source.Listing));

    public static Task updateQuest(string memberId, int groupId, int questId, int levelsCompleted) =>
        ask(new GroupQuestUpdateCommand(memberId, questId, groupId, levelsCompleted));

    /// <summary>Reports won levels to the quest of the tester's club, for any of its members that the tester may act for.</summary>
    public static async Task updateCurrentQuestFor(string memberId, int levelsCompleted)
    {
        // Who has never asked for the events has no part in them yet.
        if (memberId != deviceId)
            await ask(new GetEventsStatusCommand(memberId, player.currentLevel));
        await updateQuest(memberId, club.groupId, club.questId, levelsCompleted);
    }

    public static async Task makeAFakePlayerProgressForClubQuest() => await makeProgress((await findFakeMembers()).Take(1));

    public static async Task makeAllFakePlayersProgressForClubQuest() => await makeProgress(await findFakeMembers());

    private static Task makeProgress(IEnumerable<string> members) =>
        Task.WhenAll(members.Select(static member => updateCurrentQuestFor(member, 1)));

    private static async Task<List<string>> findFakeMembers()
    {
        var reply = await GameSession.service<ICommandSender>().askAsync<GetUserGroupCommand.Response>(new GetUserGroupCommand(deviceId));
        var fakes = (reply.data?.members ?? []).FindAll(static member => member.name?.StartsWith(FAKE_PREFIX) == true);
        return fakes.Count > 0 ? fakes.ConvertAll(static member => member.deviceId!)
            : throw new ServerResponseException("Add a fake player to your club first.");
    }
}
