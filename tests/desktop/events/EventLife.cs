using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Startup;
using Velmora.Host;
using Velmora.Tools.Reliability;
using Velmora.Tools.Trial;

namespace Velmora.Tests.Desktop.Events;

/// <summary>
/// A player's life with some events, over many starts of the real game. Those events are open from the first level on, and
/// all others are off.
/// </summary>
internal sealed class EventLife : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("velmora").FullName;
    private string _folder;
    private int _kills;
    private DateTime _now = new WorldOptions().startUtc;
    private World? _running;

    /// <param name="switchedOn">Names from "featureUnlock", such as "designersCup".</param>
    public EventLife(params string[] switchedOn)
    {
        _folder = Path.Combine(_root, "0");
        replace("Configs/featureUnlock.json", Switches.unlock(switchedOn));
    }

    /// <summary>Where the game keeps its files, and the server inside it too.</summary>
    public string folder => _folder;

    /// <summary>This player's present moment, also in the middle of a sitting.</summary>
    public DateTime now => _running?.clock.utcNow ?? _now;

    /// <summary>Lets the game play on a host instead of its own server.</summary>
    public void join(HostedServer host, string salt) => File.WriteAllText(Path.Combine(_folder, GameSettings.FILE), new JObject
    {
        ["addresses"] =
            new JObject { ["DEV"] = new JObject { ["SOCKET_API"] = host.address.Replace("http", "ws"), ["API"] = host.address } },
        ["environment"] = "DEV",
        ["keys"] = new JObject { ["signSalt"] = salt },
    }.ToString());

    /// <summary>Gives the server a file in place of the game's own, such as "Server/Events/StarRush.json".</summary>
    public void replace(string path, string text)
    {
        var file = Path.Combine(_folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>Starts the game, goes into the room and plays there. Then the game is closed properly, unless it was killed.</summary>
    public void sit(Func<EventPlayer, Task> story)
    {
        FlakyLine line = null!;
        RoomGame.play(_folder, async game =>
        {
            await story(new EventPlayer(game, line, kill));
            _now = game.world.clock.utcNow;
        }, startUtc: _now, onStarted: game => (_running, line) = (game.world, FlakyLine.plug()));
        _running = null;
    }

    /// <summary>Time in which the game is closed.</summary>
    public void away(double hours) => _now = _now.AddHours(hours);

    public void Dispose() => Directory.Delete(_root, true);

    // The next start finds the files as they are now, and nothing of what the game still writes.
    private void kill()
    {
        var copy = Path.Combine(_root, (++_kills).ToString());
        KilledGame.copyFiles(_folder, copy);
        _folder = copy;
    }
}
