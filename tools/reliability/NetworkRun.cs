using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Server;

namespace Velmora.Tools.Reliability;

/// <summary>
/// Plays on one or two devices over a bad line, with restarts in between, and says what was lost. The player always keeps
/// the progress that is further on, so what remains everywhere must be, whole, one that had the furthest level of all.
/// </summary>
public sealed class NetworkRun : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly GameServer _server = new(new ServerOptions
    {
        signSalt = RealGame.SALT, contentFolder = RealGame.contentFolder, utcNow = static () => new WorldOptions().startUtc,
    });
    private readonly Chance _chance;
    private readonly RealGame[] _games;

    /// <summary>For each device, the last progress that the player made there.</summary>
    private readonly (int level, string progress)[] _latest;

    public NetworkRun(ulong seed, int devices)
    {
        _chance = new Chance(seed);
        _games = [.. Enumerable.Range(0, devices).Select(start)];
        _latest = new (int, string)[devices];
        foreach (var game in _games[1..])
        {
            _server.accounts.join(_server.accounts.findUser(game.deviceId)!, _server.accounts.findUser(_games[0].deviceId)!.accountId);
            game.login();
        }
    }

    /// <summary>Plays for some steps and returns what went wrong, or null.</summary>
    public string? play(int steps)
    {
        win(0);
        for (var step = 0; step < steps; step++)
            playOne(_chance.range(0, _games.Length));
        // Both look once more after the last one has stored everything.
        for (var round = 0; round < 2; round++)
            foreach (var game in _games)
                game.login();

        if (_games is [{ conflicts: > 0 }])
            return "the only device was asked to choose between two progresses";
        var furthest = _latest.Where(made => made.level == _latest.Max(static any => any.level))
            .Select(static made => made.progress).ToList();
        var kept = _games[0].progressOnServer;
        if (!furthest.Contains(kept))
            return $"on the server {RealGame.tellApart(kept, furthest[0])}";
        return Array.FindIndex(_games, game => game.progress != kept) is >= 0 and var device
            ? $"on device {device} {RealGame.tellApart(_games[device].progress, kept)}"
            : null;
    }

    public void Dispose()
    {
        foreach (var game in _games)
            game.Dispose();
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    private void playOne(int device)
    {
        var game = _games[device];
        switch (_chance.range(0, 10))
        {
            case < 6:
                win(device);
                break;
            case 6:
                game.furnish(_chance.range(0, 50));
                note(device);
                game.updateRoom();
                break;
            case 7:
                game.login();
                break;
            case 8:
                game.pause();
                break;
            default:
                game.Dispose();
                _games[device] = start(device);
                break;
        }
    }

    private void win(int device)
    {
        var game = _games[device];
        game.win();
        note(device);
        game.get<IPlayerPersistenceManager>().saveSoon();
        if (_chance.happens(0.7))
            game.upload();
    }

    private void note(int device) => _latest[device] = (_games[device].player.currentLevel, _games[device].progress);

    private RealGame start(int device) =>
        new(Path.Combine(_folder, device.ToString()), _server, client => new FaultySocketClient(client, _chance));
}
