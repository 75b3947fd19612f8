using System.Collections.Concurrent;
using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Velmora.Server;

namespace Velmora.Tools.Reliability;

/// <summary>One attack on a host of its own, and how long players wait for their answers meanwhile.</summary>
public sealed class AttackRun
{
    private const int ATTACKERS = 4;
    private const int PLAYERS = 50;

    private static readonly TimeSpan PACE = TimeSpan.FromMilliseconds(10);

    /// <summary>Nobody waits longer for an answer.</summary>
    private static readonly TimeSpan PATIENCE = TimeSpan.FromSeconds(20);

    private readonly Attack _attack;
    private readonly RunningHost _host;
    private readonly ConcurrentBag<double> _waits = [];
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private int _strikes;

    private AttackRun(Attack attack, RunningHost host) => (_attack, _host) = (attack, host);

    /// <returns>The players' waits, how often the attackers were answered, and the megabytes of the host's memory and of its store.</returns>
    public static async Task<(Waits waits, int strikes, double memory, double size)> play(Attack attack, TimeSpan duration)
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        try
        {
            if (attack.prepare != null)
                using (var server = new GameServer(new ServerOptions { dataFolder = folder, contentFolder = RealGame.contentFolder }))
                    attack.prepare(server);
            await using var host = await RunningHost.start(folder);
            var run = new AttackRun(attack, host);
            var waits = await run.measure(duration);
            return (waits, run._strikes, host.memory / 1e6, Directory.GetFiles(folder).Sum(static file => new FileInfo(file).Length) / 1e6);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>Where the host listens.</summary>
    public string address => _host.address;

    /// <summary>What the attackers can report to the club in which they are with some of the players.</summary>
    public JObject win { get; private set; } = [];

    /// <summary>Lets somebody in who has begun to play.</summary>
    public async Task<Player> enter(string deviceId)
    {
        var player = await Player.connect(address.Replace("http", "ws"), deviceId);
        await player.ask("createUser");
        return player;
    }

    private async Task<Waits> measure(TimeSpan duration)
    {
        var players = await Task.WhenAll(Enumerable.Range(0, PLAYERS).Select(enterPlayer));
        var strangers = await Task.WhenAll(Enumerable.Range(0, ATTACKERS).Select(number => enter($"attacker-{number:D8}")));
        win = await FullClub.found([.. strangers, .. players.Take(FullClub.SIZE - ATTACKERS)]);
        var end = _clock.Elapsed + duration;
        var before = _host.work;
        var attackers = strangers.Select(attacker => attack(attacker, end)).ToList();
        var answers = new List<Task>();
        for (; _clock.Elapsed < end; await Task.Delay(PACE))
            answers.Add(ask(players[answers.Count % PLAYERS]));
        await Task.WhenAll(answers);
        var work = _host.work - before;
        await Task.WhenAny(Task.WhenAll(attackers), Task.Delay(PATIENCE));
        foreach (var player in players.Concat(strangers))
            player.Dispose();
        return new Waits([.. _waits.Order()], work.TotalMilliseconds);
    }

    private async Task<Player> enterPlayer(int number)
    {
        var player = await enter($"player-{number:D8}");
        await player.ask("uploadUserData", new JObject { ["userData"] = new JObject { ["currentLevel"] = 20 }, ["forceUpdate"] = true });
        return player;
    }

    private async Task attack(Player attacker, TimeSpan end)
    {
        for (; _clock.Elapsed < end; Interlocked.Increment(ref _strikes))
            await _attack.strike(this, attacker);
    }

    private async Task ask(Player player)
    {
        var start = _clock.Elapsed;
        await Task.WhenAny(player.tryAsk("getUserData"), Task.Delay(PATIENCE));
        _waits.Add((_clock.Elapsed - start).TotalMilliseconds);
    }
}
