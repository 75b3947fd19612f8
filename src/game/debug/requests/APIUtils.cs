using Velmora.Game.Account.Login;
using Velmora.Game.Account.Progress;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Content.Configs;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Requests;

/// <summary>Acts on the server as other players would. It lets only testers do so.</summary>
public static class APIUtils
{
    public const string FAKE_PREFIX = "FakeUser_";

    public static string generateDeviceId() => FAKE_PREFIX + Guid.NewGuid();

    public static int getMyGroupId() => service<IGroupMemberInfoProvider>().getGroupInfo().groupId;

    public static async Task addFakePlayerToTheGroup()
    {
        var (fakeId, groupId) = (generateDeviceId(), getMyGroupId());
        if (groupId == 0)
        {
            popups.showPopup<ErrorPopup>()?.setText("Join a club first.");
            return;
        }
        // Its name is shown to the club, so it must not be the whole id.
        var progress = new PlayerData(service<IConfigProvider>()) { name = fakeId[..(FAKE_PREFIX.Length + 4)], currentLevel = player.currentLevel };
        await ask(new CreateUserCommand(fakeId));
        await ask(new UploadUserDataCommand(progress, fakeId, "", "", 0, true));
        await ask(new JoinGroupCommand(fakeId, groupId, JoinGroupCommand.Source.Listing));
        Log.info($"User {progress.name} joined to the group: {groupId}");
    }
}
