using Velmora.Engine;
using Velmora.Server;

namespace Velmora.Tools.Reliability;

/// <summary>
/// Plays on one or two devices over a bad line, with restarts in between, and says what was lost. The player always keeps
/// the progress that is further on, so the furthest level of all must be the one that remains.
/// </summary>
public sealed class NetworkRun : IDisposable
{
    private const int COINS_A_WIN = 10;

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly GameServer _server = new(new ServerOptions { signSalt = SimulatedGame.SALT });
    private readonly Chance _chance;
    private readonly SimulatedGame[] _games;
    private int _furthest = 1;

    public NetworkRun(ulong seed, int devices)
    {
        _chance = new Chance(seed);
        _games = [.. Enumerable.Range(0, devices).Select(start)];
        foreach (var game in _games)
        {
            game.login();
            if (devices == 1)
                continue;
            game.facebook.id = "one player";
            game.connectFacebook();
        }
    }

    /// <summary>Plays for some steps and returns what went wrong, or null.</summary>
    public string? play(int steps)
    {
        for (var step = 0; step < steps; step++)
            playOne(_chance.range(0, _games.Length));
        // Both look once more after the last one has stored everything.
        for (var round = 0; round < 2; round++)
            foreach (var game in _games)
                game.login();

        for (var i = 0; i < _games.Length; i++)
        {
            var player = _games[i].player;
            if (player.currentLevel != _furthest)
                return $"device {i} is at level {player.currentLevel} and not at {_furthest}";
            if (player.currencies.coins != (player.currentLevel - 1) * COINS_A_WIN)
                return $"device {i} has {player.currencies.coins} coins at level {player.currentLevel}";
            if (_games.Length == 1 && _games[i].conflicts.Count > 0)
                return "the only device was asked to choose between two progresses";
        }
        return null;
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
                win(game);
                break;
            case 6:
                game.player.rooms.getRoomSaveByRoomId(0).openItems![$"{_chance.range(0, 50)}"] = 1;
                game.updateRoom();
                break;
            case 7:
                game.login();
                break;
            case 8:
                game.pause();
                break;
            default:
                game.frames(1);
                game.Dispose();
                _games[device] = start(device);
                _games[device].login();
                break;
        }
    }

    private void win(SimulatedGame game)
    {
        game.enter();
        game.player.currentLevel++;
        game.player.currencies.coins += COINS_A_WIN;
        _furthest = Math.Max(_furthest, game.player.currentLevel);
        game.progress.saveSoon();
        if (_chance.happens(0.7))
            game.upload();
    }

    private SimulatedGame start(int device)
    {
        var folder = Directory.CreateDirectory(Path.Combine(_folder, device.ToString())).FullName;
        var game = new SimulatedGame(_server, folder, client => new FaultySocketClient(client, _chance))
        {
            choosesRemote = (local, remote) => remote.currentLevel > local.currentLevel,
        };
        if (_games != null)
            game.facebook.id = _games.Length > 1 ? "one player" : "";
        return game;
    }
}
