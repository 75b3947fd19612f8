using System.Collections.Concurrent;
using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Quest;
using Velmora.Host;
using Velmora.Server;

namespace Velmora.Tools.Reliability;

/// <summary>
/// Many players on one host, each over a socket of their own, in full clubs. Whoever wins a level reports it to an event and to their
/// club's quest and uploads their progress, and asks anew when their club has changed, as a game does.
/// </summary>
public sealed class LoadRun
{
    /// <summary>High enough for two events and a club, and too low for the other events: so everybody plays the same.</summary>
    private const int LEVEL = 25;

    private const int CLUB_SIZE = 30;

    private static readonly TimeSpan PACE = TimeSpan.FromSeconds(4);

    // About as much as a player has who has come that far.
    private static readonly string _history = new('x', 10_000);

    private readonly ConcurrentBag<double> _waits = [];
    private readonly ConcurrentDictionary<Player, JObject> _quests = [];
    private readonly string _address;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private TimeSpan _measuredFrom = TimeSpan.MaxValue;
    private TimeSpan _end = TimeSpan.MaxValue;

    private LoadRun(string address) => _address = address.Replace("http", "ws");

    /// <summary>Lets them all come in, and then play for a while.</summary>
    public static async Task<Waits> play(int players, TimeSpan duration)
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        try
        {
            using var server = new GameServer(new ServerOptions
            {
                dataFolder = folder, contentFolder = RealGame.contentFolder, signSalt = Player.SALT,
            });
            await using var host = await HostedServer.start(server, "http://127.0.0.1:0");
            return await new LoadRun(host.address).measure(players, duration);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    private async Task<Waits> measure(int players, TimeSpan duration)
    {
        var arrived = new List<Task<Player>>();
        foreach (var number in Enumerable.Range(0, players))
        {
            arrived.Add(enter($"player-{number:D8}"));
            if (arrived.Count % 50 == 0)
                await Task.WhenAll(arrived);
        }
        var all = await Task.WhenAll(arrived);
        foreach (var members in all.Chunk(CLUB_SIZE))
            await meet(members);
        var begin = _clock.Elapsed;
        _measuredFrom = begin + PACE;
        _end = _measuredFrom + duration;
        var playing = Task.WhenAll(all.Index().Select(one => winLevels(one.Item, begin + PACE * one.Index / players)));
        await Task.Delay(PACE);
        var before = Environment.CpuUsage.TotalTime;
        await playing;
        var work = Environment.CpuUsage.TotalTime - before;
        foreach (var player in all)
            player.Dispose();
        return new Waits([.. _waits.Order()], work.TotalMilliseconds);
    }

    /// <summary>Picks two events and plays them.</summary>
    private async Task<Player> enter(string deviceId)
    {
        var player = await Player.connect(_address, deviceId);
        await player.ask("createUser");
        var offered = (await player.ask("getEventsStatus", new JObject { ["currentLevel"] = LEVEL }))["events"]!
            .Where(static one => (bool)one["available"]!).Select(static one => (int)one["eventType"]!);
        await player.ask("pickEvents", new JObject { ["events"] = new JArray(offered) });
        await player.ask("getDesignersCupEvent", new JObject { ["action"] = 1 });
        await player.ask("uploadUserData", new JObject { ["userData"] = new JObject { ["currentLevel"] = LEVEL }, ["forceUpdate"] = true });
        player.heard += name =>
        {
            if (name == GroupUpdatedCommand.name)
                askForClub(player).forget();
        };
        return player;
    }

    private async Task meet(Player[] members)
    {
        var club = await members[0].ask(CreateGroupCommand.name, new JObject { ["groupName"] = "Tea", ["isOpen"] = true });
        foreach (var member in members.Skip(1))
            await member.ask(JoinGroupCommand.name, new JObject { ["groupId"] = club["groupId"] });
        foreach (var member in members)
            _quests[member] = new JObject
            {
                ["groupId"] = club["groupId"], ["levelsCompleted"] = 1,
                ["questId"] = (await member.ask(GetGroupQuestStatusCommand.name))["activeQuestId"],
            };
    }

    private static async Task askForClub(Player player)
    {
        await player.tryAsk(GetUserGroupCommand.name);
        await player.tryAsk(GetGroupQuestStatusCommand.name);
    }

    private async Task winLevels(Player player, TimeSpan first)
    {
        // Whoever is late once keeps to the plan all the same.
        for (var next = first; next < _end; next += PACE)
        {
            if (next > _clock.Elapsed)
                await Task.Delay(next - _clock.Elapsed);
            var progress = new JObject { ["currentLevel"] = LEVEL, ["history"] = _history };
            var waits = await Task.WhenAll(
                measure(player, "getDesignersCupEvent", new JObject { ["action"] = 2, ["commandKey"] = Guid.NewGuid().ToString() }),
                measure(player, GroupQuestUpdateCommand.name, new JObject(_quests[player]) { ["commandKey"] = Guid.NewGuid().ToString() }),
                measure(player, "uploadUserData", new JObject { ["userData"] = progress, ["forceUpdate"] = true }));
            if (next >= _measuredFrom)
                foreach (var wait in waits)
                    _waits.Add(wait);
        }
    }

    private async Task<double> measure(Player player, string command, JObject members)
    {
        var start = _clock.Elapsed;
        await player.ask(command, members);
        return (_clock.Elapsed - start).TotalMilliseconds;
    }
}
