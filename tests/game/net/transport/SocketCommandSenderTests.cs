using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Game.Net.Transport;

public sealed class SocketCommandSenderTests : IDisposable
{
    private readonly World _world = new();
    private readonly FakeSocket _socket = new();
    private readonly ServerTimestampHolder _clock = new();
    private readonly ResponseHandler _handler = new();
    private readonly SocketCommandSender _sender;
    private readonly List<string> _heard = [];
    private readonly List<string> _log = [];

    public SocketCommandSenderTests()
    {
        _world.log.handler = new Recorder(_log);
        ClientServerUtils.SIGN_SALT = "abcdefghijklmnopqrstuvwx";
        _sender = new SocketCommandSender(_socket, _clock);
        foreach (var name in new[] { "one", "two", "login" })
        {
            _handler.registerHandler(name, text => _heard.Add($"{name} {JObject.Parse(text)["status_code"]}"));
            _handler.registerErrorHandler(name, text => _heard.Add($"{name} error {text}"));
        }
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void aRequestIsSignedAndItsKeysStandInOrder()
    {
        _socket.open();
        _sender.sendCommand(new TestCommand("one") { number = 5 }, _handler);
        frames(3);

        var text = Assert.Single(_socket.sent).body;
        var request = JObject.Parse(text);
        Assert.StartsWith("""{"data":{"number":5,"text":null,"deviceId":"d"},"s":""", text);
        Assert.Equal(["data", "s", "t", "c", "u"], request.Properties().Select(property => property.Name));
        Assert.Equal(ClientServerUtils.MD5((int)request["t"]! + "abcdefghijklmnopqrstuvwx"), request["s"]!.Value<string>());
        Assert.Matches("^[0-9a-f]{32}$", request["s"]!.Value<string>());
        Assert.Equal(36, request["u"]!.Value<string>()!.Length);
    }

    [Fact]
    public void eachReplyReachesItsOwnRequestWhateverTheOrder()
    {
        _socket.open();
        _sender.sendCommand(new TestCommand("one"), _handler);
        _sender.sendCommand(new TestCommand("two"), _handler);
        frames(3);

        _socket.receive("command", "not a reply");
        reply(1, 4, 1700000001);
        reply(0, 6, 1700000002);
        reply(0, 0, 1700000003);

        Assert.Equal(2, _heard.Count);
        Assert.Equal("two 4", _heard[0]);
        Assert.StartsWith("""one error {"u":""", _heard[1]);
        Assert.Equal(1700000002, _clock.timestamp);
        Assert.Equal(0, _socket.listenerCount("command"));
    }

    [Fact]
    public void whatIsSentWhileClosedGoesOutOneAFrameAfterTheConnection()
    {
        for (var i = 0; i < 3; i++)
            _sender.sendCommand(new TestCommand("one") { number = i }, _handler);
        frames(3);
        Assert.Empty(_socket.sent);

        _socket.open();
        frames(6);

        Assert.Equal([0, 1, 2], _socket.sent.Select(sent => (int)JObject.Parse(sent.body)["data"]!["number"]!));
    }

    [Fact]
    public void aRequestCutOffByADropIsSentAnewAndAnsweredOnce()
    {
        _socket.open();
        _sender.sendCommand(new TestCommand("one"), _handler);
        frames(3);
        _socket.close();
        _sender.sendCommand(new TestCommand("two"), _handler);
        _socket.open();
        // The second one is still being written when the connection drops again.
        _socket.close();
        frames(3);
        _socket.open();
        frames(6);

        var ids = _socket.sent.Select(sent => JObject.Parse(sent.body)["u"]!.Value<string>()).ToList();
        Assert.Equal(3, ids.Distinct().Count());
        for (var i = 0; i < 3; i++)
            reply(i, 0, 1);

        Assert.Equal(["one 0", "two 0"], _heard.Order());
    }

    /// <summary>The line stands, and the server says nothing. Whoever waits for their turn behind that request must get it.</summary>
    [Theory]
    [InlineData(-1, "one error The server does not answer")]
    [InlineData(0, "one 0")]
    [InlineData(1, "one 0")]
    public void aRequestWithoutAnAnswerIsSentOnceMoreAndThenFails(int answered, string heard)
    {
        _socket.open();
        _sender.sendCommand(new TestCommand("one") { commandKey = "k" }, _handler);
        frames(31 * 60);
        Assert.Equal(["k", "k"], _socket.sent.Select(sent => (string?)JObject.Parse(sent.body)["data"]!["commandKey"]));
        Assert.Empty(_heard);
        if (answered >= 0)
            reply(answered, 0, 1);
        frames(60 * 60);
        reply(0, 0, 1);

        Assert.Equal([heard], _heard);
        Assert.Equal((2, 0), (_socket.sent.Count, _socket.listenerCount("command")));
    }

    [Fact]
    public void aRequestThatWasAskedTwiceGoesOutOnceAfterADrop()
    {
        _socket.open();
        _sender.sendCommand(new TestCommand("one"), _handler);
        frames(31 * 60);
        _socket.close();
        _socket.open();
        frames(6);
        Assert.Equal(3, _socket.sent.Count);
        reply(2, 0, 1);
        Assert.Equal(["one 0"], _heard);
        Assert.Equal(0, _socket.listenerCount("command"));
    }

    [Fact]
    public void aFailingHandlerOrSocketDoesNotMakeARequestGoOutTwice()
    {
        var failing = new ResponseHandler();
        failing.registerHandler("one", _ => throw new InvalidOperationException("handler"));
        failing.registerErrorHandler("two", text => _heard.Add(text));
        _socket.open();
        _sender.sendCommand(new TestCommand("one"), failing);
        frames(3);
        Assert.Throws<InvalidOperationException>(() => reply(0, 0, 1));
        _socket.onEmit = _ => throw new IOException("cable");
        _sender.sendCommand(new TestCommand("two"), failing);
        frames(3);
        _socket.onEmit = null;
        _socket.sent.Clear();

        _socket.close();
        _socket.open();
        frames(6);

        Assert.Equal(["cable"], _heard);
        Assert.Empty(_socket.sent);
    }

    [Fact]
    public void secretsStayOutOfTheLog()
    {
        _socket.open();
        _sender.sendCommand(new TestCommand("login") { text = "user", pass = "hunter\\\"2\"" }, _handler);
        frames(3);
        Assert.Contains("hunter", _socket.sent[0].body);
        _socket.receive("command",
            $$$"""{"u":"{{{id(0)}}}","c":"login","status_code":0,"data":{"token" : "t0ps3cret"}}""");

        var log = string.Join("\n", _log);
        Assert.Contains("Send command [login] : ", log);
        Assert.Contains("Command response [login] : ", log);
        Assert.DoesNotContain("hunter", log);
        Assert.DoesNotContain("t0ps3cret", log);
        Assert.DoesNotContain(ClientServerUtils.SIGN_SALT, log);
    }

    private void frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.frame();
    }

    private string id(int index) => JObject.Parse(_socket.sent[index].body)["u"]!.Value<string>()!;

    private void reply(int index, int status, long ts) =>
        _socket.receive("command", $$"""{"u":"{{id(index)}}","c":"x","ts":{{ts}},"status_code":{{status}}}""");

    private sealed class TestCommand(string name) : BaseServerCommand(name, "d")
    {
        public int number;
        public string? text;
        [Newtonsoft.Json.JsonProperty(NullValueHandling = Newtonsoft.Json.NullValueHandling.Ignore)] public string? pass;
    }

    private sealed class Recorder(List<string> lines) : ILogHandler
    {
        public void write(LogKind kind, string message, string? stackTrace) => lines.Add(message);
    }
}
