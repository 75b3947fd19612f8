using Velmora.Game.Clubs.Net;
using Velmora.Game.Content;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Net;
using Velmora.Server;
using Velmora.Server.Inbox;
using Velmora.Tests.Server.Clubs;
using Xunit;
using static Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Tests.Server;

/// <summary>Nobody can fill the disk with messages, and no gift is lost for that.</summary>
public sealed class MailboxTests : IDisposable
{
    private const int MOST = 500;

    private readonly GameServer _server = new(new ServerOptions { contentFolder = Path.Combine(BuiltInContent.root, "Data"), isInsideGame = true });
    private readonly Guest _ann, _friend;

    public MailboxTests()
    {
        (_ann, _friend) = (new Guest(_server, "Ann"), new Guest(_server, "Fay"));
        _friend.join(_ann.found("Tea"));
    }

    public void Dispose() => _server.Dispose();

    [Fact]
    public void anOldLetterMakesWayForANewOneButNoGift()
    {
        Assert.Equal((SUCCESS, SUCCESS), (give(1), give(2)));
        take(_friend.inbox[1]);
        post(InboxMessageTypes.CLUB_NEWS_MESSAGE, MOST + 50);
        Assert.Equal(MOST + 1, _friend.inbox.Count);
        Assert.Equal(1, Assert.IsType<ResourcesGiftMessage>(_friend.inbox[0]).content.qty);

        // Who has the latest gets only what is new.
        var latest = _friend.inbox[^1].timestamp;
        post(InboxMessageTypes.CLUB_NEWS_MESSAGE, 2);
        Assert.Equal(2, _friend.ask("getUserInbox", new { timestamp = latest })["data"]!["messages"]!.Count());
    }

    [Fact]
    public void whoHasLeftHundredsOfGiftsUntakenIsGivenNoMoreAndTheGiverKeepsTheirs()
    {
        post(InboxMessageTypes.GROUP_LIVES_REWARD, MOST);
        Assert.Equal(ACTION_IS_NOT_AVAILABLE, give(1));
        take(_friend.inbox[0]);
        Assert.Equal(SUCCESS, give(100));
    }

    [Fact]
    public void whoWritesToTheTeamWithoutEndHidesNobodysLetter()
    {
        _friend.ask("sendMessage", new { from = _friend.deviceId, message = "My cat is stuck" });
        _server.actFor(_ann.deviceId, request =>
        {
            for (var i = 0; i < 60; i++)
                new Mailbox(request).file(request.playerId, InboxMessageTypes.DEVELOPERS_MESSAGE,
                    new DevelopersMessage.Content { message = $"{i}", from = "", direction = DevelopersMessage.FROM_PLAYER, replyTo = "" });
            return true;
        });
        var shown = new TeamMail(_server).read().ConvertAll(static letter => letter.text);
        Assert.Equal(["My cat is stuck", .. Enumerable.Range(11, 49).Select(static i => $"{i}")], shown);
    }

    private StatusCode give(int crystals) =>
        _ann.send(new SendResourcesCommand(_ann.deviceId, _ann.member("Fay").deviceId, crystals, ""));

    private void take(InboxMessage message) =>
        _friend.send(new SetUserInboxStatusCommand(_friend.deviceId, new Dictionary<string, InboxMessageStatuses> { [message.id] = InboxMessageStatuses.DELETED }));

    private void post(InboxMessageTypes type, int count) => _server.actFor(_friend.deviceId, request =>
    {
        for (var i = 0; i < count; i++)
            new Mailbox(request).file(request.playerId, type, new { message = $"{i}" });
        return true;
    });
}
