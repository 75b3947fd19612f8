using System.Collections.Concurrent;
using System.Diagnostics;
using Newtonsoft.Json.Linq;

namespace Velmora.Tools.Reliability;

/// <summary>
/// Many players on one host, each over a socket of their own, in full clubs. Whoever wins a level reports it to an event and to their
/// club's quest and uploads their progress, and asks anew when their club has changed, as a game does.
/// </summary>
public sealed class LoadRun
{
    /// <summary>High enough for two events and a club, and too low for the other events: so everybody plays the same.</summary>
    private const int LEVEL = FullClub.LEVEL;

    private static readonly TimeSpan PACE = TimeSpan.FromSeconds(4);

    // About as much as a player has who has come that far.
    private static readonly string _history = new('x', 10_000);

    private readonly ConcurrentBag<double> _waits = [];
    private readonly Dictionary<Player, JObject> _wins = [];
    private readonly RunningHost _host;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private TimeSpan _measuredFrom = TimeSpan.MaxValue;
    private TimeSpan _end = TimeSpan.MaxValue;

    private LoadRun(RunningHost host) => _host = host;

    /// <summary>Lets them all come in, and then play for a while.</summary>
    public static async Task<Waits> play(int players, TimeSpan duration)
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        try
        {
            await using var host = await RunningHost.start(folder);
            return await new LoadRun(host).measure(players, duration);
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
        foreach (var members in all.Chunk(FullClub.SIZE))
        {
            var win = await FullClub.found(members);
            foreach (var member in members)
                _wins[member] = win;
        }
        var begin = _clock.Elapsed;
        _measuredFrom = begin + PACE;
        _end = _measuredFrom + duration;
        var playing = Task.WhenAll(all.Index().Select(one => winLevels(one.Item, begin + PACE * one.Index / players)));
        await Task.Delay(PACE);
        var before = _host.work;
        await playing;
        var work = _host.work - before;
        foreach (var player in all)
            player.Dispose();
        return new Waits([.. _waits.Order()], work.TotalMilliseconds);
    }

    /// <summary>Picks two events and plays them.</summary>
    private async Task<Player> enter(string deviceId)
    {
        var player = await Player.connect(_host.address.Replace("http", "ws"), deviceId);
        await player.ask("createUser");
        var offered = (await player.ask("getEventsStatus", new JObject { ["currentLevel"] = LEVEL }))["events"]!
            .Where(static one => (bool)one["available"]!).Select(static one => (int)one["eventType"]!);
        await player.ask("pickEvents", new JObject { ["events"] = new JArray(offered) });
        await player.ask("getDesignersCupEvent", new JObject { ["action"] = 1 });
        return player;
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
                measure(() => FullClub.report(player, _wins[player])),
                measure(player, "uploadUserData", new JObject { ["userData"] = progress, ["forceUpdate"] = true }));
            if (next >= _measuredFrom)
                foreach (var wait in waits)
                    _waits.Add(wait);
        }
    }

    private Task<double> measure(Player player, string command, JObject members) => measure(() => player.ask(command, members));

    private async Task<double> measure(Func<Task> ask)
    {
        var start = _clock.Elapsed;
        await ask();
        return (_clock.Elapsed - start).TotalMilliseconds;
    }
}
