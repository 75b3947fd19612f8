using System.IO.Compression;
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Server;
using Velmora.Server.Local;
using Velmora.Spare.Net;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Net.Transport;

public sealed class CommandSenderTests : IDisposable
{
    private readonly World _world = new();
    private readonly Checker _checker = new();
    private readonly ServerTimestampHolder _clock = new();
    private readonly CommandSender _sender;
    private HttpRequestMessage? _request;

    public CommandSenderTests()
    {
        _world.log.handler = new LineRecorder([]);
        ClientServerUtils.SIGN_SALT = SimulatedGame.SALT;
        _sender = new CommandSender("http://server/api", _checker, _clock);
    }

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(200, "application/json", "{\"ts\":7,\"status_code\":4}", "{\"ts\":7,\"status_code\":4}", 7)]
    [InlineData(200, "application/gzip; q=1", "{\"ts\":8}", "{\"ts\":8}", 8)]
    [InlineData(200, null, "{}", "error no response header", 0)]
    [InlineData(200, "application/json", "<html>", "error The reply can't be read: ", 0)]
    [InlineData(403, "application/json", "", "error HTTP/1.1 403", 0)]
    public void everyReplyReachesTheHandlerInOneWay(int status, string? type, string body, string heard, int ts)
    {
        Web.handler = new Answer(request =>
        {
            _request = request;
            var bytes = type?.Contains("gzip") == true ? pack(body) : Encoding.UTF8.GetBytes(body);
            var content = new ByteArrayContent(bytes);
            content.Headers.ContentType = type == null ? null : MediaTypeHeaderValue.Parse(type);
            return new HttpResponseMessage((HttpStatusCode)status) { Content = content };
        });

        Assert.StartsWith(heard, send(new CheckTokenValidityCommand("d")));

        Assert.Equal("http://server/api/checkTokenValidity", _request!.RequestUri!.ToString());
        Assert.Equal(ts, _clock.timestamp);
    }

    [Fact]
    public void aCommandCanBeLessPatientThanOthers()
    {
        Web.handler = new Answer(static _ =>
            new HttpResponseMessage { Content = new StreamContent(new Stalled()) { Headers = { ContentType = new("application/json") } } });
        Assert.StartsWith("error ", send(new CheckTokenValidityCommand("d") { customTimeout = 1 }));
    }

    [Fact]
    public void withoutAConnectionNothingIsSent()
    {
        _checker.hasConnection = false;
        Web.handler = new Answer(_ => throw new InvalidOperationException());
        Assert.Equal("error No internet connection", send(new CheckTokenValidityCommand("d")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("wss://server")]
    public void anAddressThatIsNoneIsReported(string address) =>
        Assert.StartsWith("error ", send(new CheckTokenValidityCommand("d"), new CommandSender(address, _checker, _clock)));

    [Fact]
    public void aTestersTokenOpensWhatNeedsOne()
    {
        using var server = new GameServer(new ServerOptions
        {
            signSalt = SimulatedGame.SALT, testers = new Dictionary<string, string> { ["tester"] = "secret" },
        });
        Web.handler = new LocalWebHandler(server);
        var sender = new CommandSender(LocalWebHandler.ADDRESS, _checker, _clock);

        Assert.Contains("403", send(new CheckTokenValidityCommand("d"), sender));
        Assert.Equal(12, (int)JObject.Parse(send(new LoginCommand("tester", "wrong", "d"), sender))["status_code"]!);
        ClientServerUtils.token = LoginCommand.deserialize(send(new LoginCommand("tester", "secret", "d"), sender)).data!.token;
        Assert.Equal(0, (int)JObject.Parse(send(new CheckTokenValidityCommand("d"), sender))["status_code"]!);

        var events = GetEventsStatusCommand.deserialize(send(new GetEventsStatusCommand("d", 100), sender)).data!;
        Assert.False(events.getEventData(Velmora.Game.Events.GameEventType.Seahorse)!.joined);
        Assert.InRange(events.timeTillMidnight, 1, 24 * 60 * 60);
        Assert.Equal(101, GetLeaderboardCommand.deserialize(send(new GetLeaderboardCommand("d", "", []), sender)).data!.leaderboard.Count);
    }

    [Fact]
    public async Task aDownloadTellsHowMuchHasCome()
    {
        var progress = new WebProgress();
        var seen = new List<float>();
        var file = new InPieces(4, 1000, () => seen.Add(progress.value));
        Web.handler = new Answer(_ => new HttpResponseMessage { Content = new StreamContent(file) { Headers = { ContentLength = 4000 } } });

        var download = Web.get("http://server/file", progress: progress);
        _world.frame();
        var reply = await download;

        Assert.Equal([0, 0.25f, 0.5f, 0.75f, 1], seen);
        Assert.Equal((4000, null), (reply.body.Length, reply.error));
    }

    [Fact]
    public void aCommandAloneHasNoEnvelope() =>
        Assert.Equal("""{"currentLevel":57,"deviceId":"d1"}""", new GetEventsStatusCommand("d1", 57).getData());

    [Fact]
    public void aFreshReplyIsGivenAgainWithoutAskingTheServer()
    {
        var asked = 0;
        var heard = new List<string>();
        var cached = new CachedSender(15, (success, error) =>
        {
            asked++;
            if (asked == 1)
                error("down");
            else
                success("reply " + asked);
        });

        cached.send(heard.Add, error => heard.Add("error " + error));
        cached.send(heard.Add, null);
        cached.send(heard.Add, null);
        Assert.Equal(["error down", "reply 2"], heard);
        _world.frame();
        Assert.Equal(["error down", "reply 2", "reply 2"], heard);

        _world.clock.shift = TimeSpan.FromSeconds(16);
        cached.send(heard.Add, null);
        cached.expireCache();
        cached.send(heard.Add, null);
        Assert.Equal(["reply 3", "reply 4"], heard.TakeLast(2));
    }

    private static byte[] pack(string text)
    {
        using var packed = new MemoryStream();
        using (var stream = new GZipStream(packed, CompressionMode.Compress))
            stream.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }

    private string send(BaseServerCommand command, CommandSender? sender = null)
    {
        var heard = new List<string>();
        var handler = new ResponseHandler();
        handler.registerHandler(command.getCommandName(), heard.Add);
        handler.registerErrorHandler(command.getCommandName(), text => heard.Add("error " + text));
        (sender ?? _sender).sendCommand(command, handler);
        for (var i = 0; i < 5; i++)
            _world.frame();
        return Assert.Single(heard);
    }

    private sealed class Checker : IConnectionChecker
    {
        public bool hasConnection { get; set; } = true;

        public void attachOnConnectionChanged(Action<bool> listener)
        {
        }

        public void detachOnConnectionChanged(Action<bool> listener)
        {
        }
    }

    private sealed class Answer(Func<HttpRequestMessage, HttpResponseMessage> answer) : HttpMessageHandler
    {
        protected override HttpResponseMessage Send(HttpRequestMessage request, CancellationToken cancellationToken) => answer(request);

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(answer(request));
    }

    /// <summary>Says nothing for longer than the test waits, and then something sound.</summary>
    private sealed class Stalled() : MemoryStream("{}"u8.ToArray())
    {
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            cancellationToken.WaitHandle.WaitOne(TimeSpan.FromSeconds(10));
            cancellationToken.ThrowIfCancellationRequested();
            return ValueTask.FromResult(Read(buffer.Span));
        }
    }

    /// <summary>Comes a piece at a time, and tells before each.</summary>
    private sealed class InPieces(int count, int size, Action onRead) : MemoryStream(new byte[count * size])
    {
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            onRead();
            return ValueTask.FromResult(Read(buffer.Span[..size]));
        }
    }
}
