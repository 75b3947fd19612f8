/*
 * Plays one game's side of the server in tests, without a network. The constructor connects,
 * creates the user and uploads a name and level, in that order. After that every request goes
 * through ask, which signs it, hands it to the server directly and keeps the reply. Replies and
 * pushes land in one list as they arrive, and pushes picks them out again by command name.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Json;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Net;
using Velmora.Game.Net.Transport;
using Velmora.Server;
using Xunit;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Tests.Server.Clubs;

/// <summary>A connected player without a game, who remembers all that the server has told them.</summary>
internal sealed class Guest
{
    private readonly GameServer _server;
    private readonly ServerConnection _connection;

    public Guest(GameServer server, string name, int level = 40, string? deviceId = null)
    {
        (_server, this.name, this.deviceId) = (server, name, deviceId ?? "secret-device-of-" + name);
        // The initializer of heard has run before this body, so the list is there to take pushes
        // from the first moment.
        _connection = new ServerConnection(this.deviceId, heard.Add);
        server.connect(_connection);
        ask("createUser");
        ask("uploadUserData", new
        {
            userData = new { name, currentLevel = level, Currencies = new { crystals = 100 } },
            forceUpdate = true
        });
    }

    public string name { get; }

    public string deviceId { get; }

    /// <summary>Every reply and push.</summary>
    public List<string> heard { get; } = [];

    /// <summary>
    /// Each reading sends a request and adds its reply to heard, so keep the value when several
    /// parts of it must agree.
    /// </summary>
    public GetUserGroupCommand.Response.Data club => JsonMapper.read<GetUserGroupCommand.Response.Data>(ask("getUserGroup")["data"]!);

    public List<InboxMessage> inbox => GetUserInboxCommand.deserialize(ask("getUserInbox").ToString()).data!.messages!;

    public JObject ask(string command, object? members = null)
    {
        // The signature covers the same 1 that is sent as "t", with this server's own salt.
        var request = new JObject { ["c"] = command, ["t"] = 1, ["s"] = ClientServerUtils.sign(1, _server.options.signSalt), ["u"] = "u" };
        request["data"] = JObject.FromObject(members ?? new object());
        var reply = _server.answer(_connection, request.ToString());
        heard.Add(reply);
        return JObject.Parse(reply);
    }

    public StatusCode send(BaseServerCommand command) =>
        (StatusCode)(int)ask(command.getCommandName(), JObject.Parse(JsonMapper.write(command)))["status_code"]!;

    public int found(string clubName, bool isOpen = true, int minLevel = 1)
    {
        // A refused club fails here, at its founding. The id then comes from a second request.
        Assert.Equal(StatusCode.SUCCESS, send(new CreateGroupCommand(deviceId, clubName, "", 2, isOpen, minLevel, "")));
        return club.groupId;
    }

    public StatusCode join(int groupId) => send(new JoinGroupCommand(deviceId, groupId, JoinGroupCommand.Source.Listing));

    public GroupMember member(string memberName) => club.members.Single(member => member.name == memberName);

    public List<FindGroupsCommand.Response.Group> list(string command, int level, string groupName = "") =>
        JsonMapper.read<FindGroupsCommand.Response>(ask(command, new { level, groupName })).data!.groups;

    public List<JObject> pushes(string pushName) => [.. heard.Select(JObject.Parse).Where(push => (string?)push["c"] == pushName)];
}
