using Velmora.Engine;
using Velmora.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Game.Net.Transport;

public sealed class SocketCommandReceiverTests : IDisposable
{
    private readonly World _world = new();
    private readonly FakeSocket _socket = new();
    private readonly ServerTimestampHolder _clock = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void aPushReachesTheListenersOfItsNameUnchanged()
    {
        var heard = new List<string>();
        var receiver = new SocketCommandReceiver(_socket, _clock);
        Action<string> once = null!;
        once = text =>
        {
            heard.Add("once " + text);
            receiver.removeListener("maintenance", once);
        };
        receiver.addListener("maintenance", once);
        receiver.addListener("maintenance", text => heard.Add("always " + text));

        const string push = """{"c":"maintenance","ts":5,"data":{"isActive":true}}""";
        _socket.receive("pushCommand", push);
        _socket.receive("pushCommand", push);
        Assert.Equal(["once " + push, "always " + push, "always " + push], heard);
        Assert.Equal(5, _clock.timestamp);

        _socket.receive("pushCommand", """{"c":"nobody","ts":6}""");
        Assert.Equal(6, _clock.timestamp);
        foreach (var useless in new[] { """{"c":"","ts":7}""", """{"ts":7}""", "null", "[1]", "{", "" })
            _socket.receive("pushCommand", useless);
        Assert.Equal(6, _clock.timestamp);

        receiver.Dispose();
        _socket.receive("pushCommand", push);
        Assert.Equal(3, heard.Count);
    }
}
