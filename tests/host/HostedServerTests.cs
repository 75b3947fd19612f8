using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Login;
using Velmora.Game.Account.Social;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking;
using Velmora.Game.Tracking.Events;
using Velmora.Game.Tracking.Upload;
using Velmora.Host;
using Velmora.Server;
using Velmora.Server.Analytics;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Host;

[Collection(nameof(Alone))]
public sealed class HostedServerTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly GameServer _server;
    private HostedServer _host = null!;

    public HostedServerTests() =>
        _server = new GameServer(new ServerOptions { dataFolder = _folder, signSalt = SimulatedGame.SALT });

    public async ValueTask InitializeAsync() => _host = await HostedServer.start(_server, "http://127.0.0.1:0");

    public async ValueTask DisposeAsync()
    {
        await _host.DisposeAsync();
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void theGameTalksToItOverARealSocketAndComesBackAfterADrop()
    {
        using var world = new World(new WorldOptions { isLive = true });
        // A wrong clock locks nobody out.
        world.clock.shift = TimeSpan.FromDays(-400);
        world.log.handler = new LineRecorder([]);
        ClientServerUtils.SIGN_SALT = SimulatedGame.SALT;
        var socket = new SocketConnectionProvider(_host.address.Replace("http", "ws"), new DeviceIdentifierProvider());
        var sender = new SocketCommandSender(socket, new ServerTimestampHolder());
        var connections = 0;
        socket.onConnected += () => connections++;

        var created = sender.sendCommandAsync(new CreateUserCommand(new DeviceIdentifierProvider().getDeviceId()));
        Assert.Equal(1, (int)JObject.Parse(finish(world, created))["data"]!["userId"]!);

        var pushes = 0;
        new SocketCommandReceiver(socket, new ServerTimestampHolder()).addListener("forceUpdate", _ => pushes++);
        PushLine.send(_server, "forceUpdate");
        runUntil(world, () => pushes == 1);

        var stopped = world.loop.onWorker(() => _host.DisposeAsync().AsTask().Wait());
        runUntil(world, () => stopped.IsCompleted && !socket.isConnectionOpen);
        _host = finish(world, world.loop.onWorker(() => HostedServer.start(_server, _host.address).Result));
        runUntil(world, () => connections == 2);
        socket.disconnectSocket();
        Assert.False(socket.isConnectionOpen);
    }

    [Fact]
    public async Task aGameThatHasLeftGoesOnWithoutItsConnection()
    {
        // On a thread of its own, since a game that hangs would take the test with it.
        await Task.Factory.StartNew(() =>
        {
            using var world = new World(new WorldOptions { isLive = true });
            world.log.handler = new LineRecorder([]);
            var socket = new SocketConnectionProvider(_host.address.Replace("http", "ws"), new DeviceIdentifierProvider());
            runUntil(world, () => socket.isConnectionOpen);
            socket.disconnectSocket();
            for (var frame = 0; frame < 5; frame++)
                world.frame();
        }, default, TaskCreationOptions.LongRunning, TaskScheduler.Default).WaitAsync(TimeSpan.FromSeconds(40), CancellationToken.None);
    }

    [Fact]
    public void theSocketOfTheAnalyticsIsGreetedWithASessionAndHearsNothingElse()
    {
        using var world = new World(new WorldOptions { isLive = true });
        world.log.handler = new LineRecorder([]);
        ClientServerUtils.SIGN_SALT = SimulatedGame.SALT;
        var address = _host.address.Replace("http", "ws");
        var socket = new SocketConnectionProvider(address, new DeviceIdentifierProvider(), SocketClients.createForTracking(address),
            SocketClients.TRACKING_CHANNEL);
        var sender = new SocketCommandSender(socket, new ServerTimestampHolder());
        var heard = new List<string?>();
        socket.addListener(SocketCommandReceiver.PushCommandEvent, text => heard.Add((string?)JObject.Parse(text)["c"]));

        var pack = finish(world, SendTrackingEventsCommand.CreateAsync([new RoomRateEvent(2, 5, 1)], new DeviceInfoData()));
        finish(world, sender.askAsync<EventsCommand.Response>(pack));
        PushLine.send(_server, "forceUpdate");
        finish(world, sender.askAsync<EventsCommand.Response>(pack));
        socket.disconnectSocket();

        Assert.Equal([SessionStartedCommand.name], heard);
        Assert.Single(_server.actFor("", static request => new EventStore(request.database).read(TrackingEventType.ROOM_RATE)));
    }

    [Fact]
    public async Task badInputIsRefusedWithAStatusAndTheServerGoesOn()
    {
        var client = await join("d");

        const string id = "00000000-0000-0000-0000-000000000001";
        foreach (var ignored in new[] { "", "4", "42[\"other\",\"x\"]" })
            await send(client, ignored);
        foreach (var nonsense in new[] { "42", "42[", "42[1,2]", "42{}", "42[\"command\"]", "42[\"command\",{}]" })
        {
            await send(client, nonsense);
            Assert.Equal(3, (int)(await reply(client))["status_code"]!);
        }
        await sendCommand(client, "no json " + id);
        Assert.Equal(3, (int)(await reply(client))["status_code"]!);
        await sendCommand(client, request("createUser", "d", id, "wrong"));
        Assert.Equal((12, id), status(await reply(client)));
        await sendCommand(client, request("createUser", "somebody else", "1"));
        Assert.Equal((12, "1"), status(await reply(client)));
        foreach (var name in new[] { new string('x', 3 << 20), "a\nError: forged" })
        {
            await sendCommand(client, request(name, "d", id));
            var refusal = await reply(client);
            Assert.Equal((3, id, ""), (status(refusal).status, status(refusal).id, (string?)refusal["c"]));
        }
        await sendCommand(client, request("createUser", "d", id)
            .Replace("\"deviceId\"", $"\"x\":\"{new string('x', 5 << 20)}\",\"deviceId\""));
        Assert.Equal((3, id), status(await reply(client)));
        await sendCommand(client, request("noSuchCommand", "d", "2"));
        Assert.Equal((6, "2"), status(await reply(client)));
        await sendCommand(client, request("createUser", "d", id));
        Assert.Equal((0, id), status(await reply(client)));
    }

    [Fact]
    public async Task whatAStrangerOverhearsOpensNothing()
    {
        var stranger = await join("stranger");
        var player = await join("d");
        var first = request("createUser", "d", "1");
        await sendCommand(player, first);
        Assert.Equal((0, "1"), status(await reply(player)));
        PushLine.send(_server, "levelsUpdated");
        var push = await reply(player);

        await sendCommand(stranger,
            new JObject { ["data"] = new JObject(), ["s"] = push["s"], ["t"] = push["ts"], ["c"] = "createUser", ["u"] = "2" }.ToString());
        // The push would have come before this reply.
        Assert.Equal((12, "2"), status(await reply(stranger)));
        await sendCommand(player, first);
        Assert.Equal((12, "1"), status(await reply(player)));
        await sendCommand(player, request("createUser", "d", "3", age: 600));
        Assert.Equal((12, "3"), status(await reply(player)));
        await Assert.ThrowsAsync<WebSocketException>(() => join(new string('d', 500)));
    }

    [Fact]
    public async Task aClientThatNeverReadsIsDropped()
    {
        var client = await join("d");
        await sendCommand(client, request("createUser", "d", "1"));
        await reply(client);
        const int pushes = 64;
        for (var i = 0; i < pushes; i++)
            _server.push("large", new JObject { ["data"] = new string('x', 1 << 20) });

        await Assert.ThrowsAnyAsync<WebSocketException>(async () =>
        {
            var buffer = new byte[1 << 20];
            for (var read = 0; read < pushes;)
                read += (await client.ReceiveAsync(buffer, default)).EndOfMessage ? 1 : 0;
        });
    }

    [Fact]
    public async Task onlyAGameThatStopsAnsweringIsDropped()
    {
        await using var host = await HostedServer.start(_server, "http://127.0.0.1:0", TimeSpan.FromSeconds(1));
        var client = new ClientWebSocket();
        await client.ConnectAsync(
            new Uri(host.address.Replace("http", "ws") + "/socket.io/?EIO=4&transport=websocket&deviceId=d"), default);
        await receive(client);
        for (var i = 0; i < 4; i++)
        {
            Assert.Equal("2", await receive(client));
            await send(client, "3");
        }
        Assert.Equal("2", await receive(client));
        await Assert.ThrowsAnyAsync<WebSocketException>(() => receive(client));
    }

    [Fact]
    public async Task singleCommandsAndFilesComeOverHttp()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "content", "Files", "rooms"));
        File.WriteAllText(Path.Combine(_folder, "content", "Files", "rooms", "a b.txt"), "room");
        using var client = new HttpClient { BaseAddress = new Uri(_host.address) };

        Assert.Equal("room", await client.GetStringAsync("/dev/rooms/a%20b.txt"));
        foreach (var outside in new[] { "/dev/%2e%2e/%2e%2e/server.db", "/dev/..%2f..%2fserver.db", "/other/rooms/a%20b.txt", "/dev" })
            Assert.Equal(404, (int)(await client.GetAsync(outside)).StatusCode);

        async Task<int> post(string body) =>
            (int)JObject.Parse(
                await (await client.PostAsync("/createUser", new StringContent(body))).Content.ReadAsStringAsync())["status_code"]!;
        Assert.Equal((12, 12), (await post(request("", "d", "")), await post(request("", "", ""))));
        var socket = await join("d");
        await sendCommand(socket, request("getUserData", "d", "1"));
        await reply(socket);

        var body = request("createUser", "d", "");
        var created = await client.PostAsync("/createUser", new StringContent(body));
        Assert.Equal(12, await post(body));
        Assert.Equal("application/json", created.Content.Headers.ContentType!.MediaType);
        Assert.Equal(0, (int)JObject.Parse(await created.Content.ReadAsStringAsync())["status_code"]!);
        Assert.Equal(403, (int)(await client.PostAsync("/checkTokenValidity", new StringContent(request("", "d", "")))).StatusCode);
    }

    private static (int status, string id) status(JObject reply) => ((int)reply["status_code"]!, (string)reply["u"]!);

    private string request(string name, string deviceId, string id, string salt = SimulatedGame.SALT, int age = 0)
    {
        var t = _server.now - age;
        return new JObject
        {
            ["data"] = new JObject { ["deviceId"] = deviceId }, ["s"] = ClientServerUtils.sign(t, salt), ["t"] = t,
            ["c"] = name, ["u"] = id,
        }.ToString(Newtonsoft.Json.Formatting.None);
    }

    private async Task<ClientWebSocket> join(string deviceId)
    {
        var client = new ClientWebSocket();
        await client.ConnectAsync(
            new Uri(_host.address.Replace("http", "ws") + "/socket.io/?EIO=4&transport=websocket&deviceId=" + deviceId), default);
        Assert.StartsWith("0{", await receive(client));
        await send(client, "40");
        Assert.StartsWith("40{", await receive(client));
        return client;
    }

    private static Task sendCommand(ClientWebSocket client, string text) =>
        send(client, "42" + new JArray("command", text).ToString(Newtonsoft.Json.Formatting.None));

    private static Task send(ClientWebSocket client, string text) =>
        client.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default);

    private static async Task<JObject> reply(ClientWebSocket client) =>
        JObject.Parse((string)JArray.Parse((await receive(client))[2..])[1]!);

    private static async Task<string> receive(ClientWebSocket client)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(20));
        var buffer = new byte[64 * 1024];
        var part = await client.ReceiveAsync(buffer, patience.Token);
        Assert.True(part.EndOfMessage);
        return Encoding.UTF8.GetString(buffer, 0, part.Count);
    }

    private static T finish<T>(World world, Task<T> task)
    {
        runUntil(world, () => task.IsCompleted);
        return task.Result;
    }

    private static void runUntil(World world, Func<bool> condition)
    {
        var watch = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(watch.Elapsed < TimeSpan.FromSeconds(30), "It never happened.");
            world.frame();
            Thread.Sleep(2);
        }
    }
}
