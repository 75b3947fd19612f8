using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Social;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Tests.Game.Net.Transport;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Net.Screens;

public sealed class ApplicationLogsSenderTests : IDisposable
{
    private readonly World _world = new();
    private readonly FakeSocket _socket = new();
    private readonly ApplicationLogsSender _sender;

    public ApplicationLogsSenderTests()
    {
        _world.log.handler = new LineRecorder([]);
        var clock = new ServerTimestampHolder();
        var services = new ServiceLocator();
        services.registerService<ICommandReceiver>(new SocketCommandReceiver(_socket, clock));
        services.registerService<ICommandSender>(new SocketCommandSender(_socket, clock));
        services.registerService<IDeviceIdentifierProvider>(new DeviceIdentifierProvider());
        _sender = new ApplicationLogsSender(services);
        _socket.open();
    }

    public void Dispose()
    {
        _sender.Dispose();
        _world.Dispose();
    }

    [Fact]
    public void theNewestLinesGoUpInChunksOnceTheServerAsks()
    {
        for (var i = 0; i < 400; i++)
            Log.info("line " + i);
        Log.error(new string('x', 5000));
        frames();
        Assert.Empty(_socket.sent);

        _socket.receive("pushCommand", """{"c":"logsRequested"}""");
        frames();
        var first = takeLines();
        Assert.Equal(10, first.Length);
        Assert.Equal("Log line 101", first[0]);

        var all = new List<string>();
        for (; _socket.sent.Count > 0; answer())
            all.AddRange(takeLines());
        Assert.InRange(all.Count, 301, 303);
        Assert.Contains("Error " + new string('x', 2000), all);
        Assert.DoesNotContain(all, line => line.Contains("[sendLogs]"));
        Log.warning("later");
        frames();
        Assert.Equal(["Warning later"], takeLines());
    }

    private string[] takeLines()
    {
        var sent = Assert.Single(_socket.sent).body;
        return ((string)JObject.Parse(sent)["data"]!["log"]!).Split("<br>");
    }

    private void answer()
    {
        var id = JObject.Parse(_socket.sent[0].body)["u"];
        _socket.sent.Clear();
        _socket.receive("command", $$"""{"u":"{{id}}","c":"sendLogs","status_code":0}""");
        frames();
    }

    private void frames()
    {
        for (var i = 0; i < 6; i++)
            _world.frame();
    }
}
