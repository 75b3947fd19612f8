using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;
using Velmora.Game.Events;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using Velmora.Host;
using Velmora.Tests.Desktop.Events;
using Velmora.Tests.Server.Events;
using Xunit;

namespace Velmora.Tests.Host;

[Collection(nameof(Alone))]
public sealed class SharedHeatTests
{
    [Fact]
    public async Task twoGamesOnOneHostSeeEachOtherInAHeat()
    {
        using var town = new EventServer("designersCup", "starRush");
        await using var host = await HostedServer.start(town.server, "http://127.0.0.1:0");

        var (first, _) = play(host, wins: 3);
        var (second, board) = play(host, wins: 1);

        Assert.Equal([6, 2], board.Take(2).Select(static row => (int)row["score"]!));
        Assert.Equal(second, (string)board[1]!["deviceId"]!);
        Assert.DoesNotContain(first, board.ToString());
    }

    [Fact]
    public async Task twoWholeGamesOnOneHostMeetInAHeat()
    {
        await using var town = await SharedTown.open(new EventLife("designersCup", "starRush"));
        town.sit(town.ann, static async me =>
        {
            await me.pickAndBegin(GameEventType.DesignersCup, GameEventType.StarRush);
            await me.winQuickly(3);
        });
        town.sit(town.bob, static async me =>
        {
            await me.pickAndBegin(GameEventType.DesignersCup, GameEventType.StarRush);
            await me.winQuickly();
            await see(me, [6, 2], ownPlace: 2);
        });
        town.sit(town.ann, static me => see(me, [6, 2], ownPlace: 1));
    }

    /// <summary>Two players lead the cup's board, since no neighbour has won a level yet.</summary>
    private static async Task see(EventPlayer me, int[] scores, int ownPlace)
    {
        await me.comeToRest();
        await me.openIcon(GameEventType.DesignersCup);
        await me.game.shown("Leaderboard");
        var rows = GameSession.getModel().getContext<DataListContext>("designersCupLeaderboard.items")!.List.OfType<LeaderboardRowContext>()
            .Take(2).ToList();
        Assert.Equal(scores, rows.Select(static row => row.score));
        Assert.Equal(ownPlace, rows.Single(static row => row.me).position);
        Assert.All(rows, static row => Assert.StartsWith("Player ", (string)row["name"]!));
        await me.comeToRest();
    }

    private static (string deviceId, JToken board) play(HostedServer host, int wins)
    {
        using var world = new World(new WorldOptions { isLive = true });
        ClientServerUtils.SIGN_SALT = "";
        var device = new DeviceIdentifierProvider();
        var socket = new SocketConnectionProvider(host.address.Replace("http", "ws"), device);
        var sender = new SocketCommandSender(socket, new ServerTimestampHolder()) { logEnabled = false };
        ask(new GetEventsStatusCommand(device.getDeviceId(), EventServer.LEVEL));
        var replies = Enumerable.Repeat(GetDesignersCupEventCommand.ActionType.LevelWin, wins)
            .Prepend(GetDesignersCupEventCommand.ActionType.Status)
            .Select(action =>
                ask(new GetDesignersCupEventCommand(device.getDeviceId(), action, EventServer.LEVEL, LevelComplexity.NORMAL, 0))).ToList();
        socket.disconnectSocket();
        return (device.getDeviceId(), replies[^1]["data"]!["leaderboard"]!);

        JObject ask(BaseServerCommand command)
        {
            var reply = sender.sendCommandAsync(command);
            for (var waits = 0; !reply.IsCompleted && waits < 12000; waits++)
            {
                world.frame();
                Thread.Sleep(5);
            }
            Assert.True(reply.IsCompletedSuccessfully, $"{command.getCommandName()} was not answered");
            return JObject.Parse(reply.Result);
        }
    }
}
