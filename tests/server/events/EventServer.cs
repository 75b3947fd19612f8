using Newtonsoft.Json.Linq;
using Velmora.Game.Content;
using Velmora.Game.Events;
using Velmora.Game.Net.Transport;
using Velmora.Server;

namespace Velmora.Tests.Server.Events;

/// <summary>
/// A server with the game's own calendar, on a clock that the test moves. Only the events that it is given are switched on.
/// </summary>
internal sealed class EventServer : IDisposable
{
    public const int LEVEL = 100;

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;

    /// <param name="switchedOn">Names from "featureUnlock", such as "designersCup".</param>
    public EventServer(params string[] switchedOn) : this(null, switchedOn)
    {
    }

    /// <param name="dataFolder">Where its store lies; null keeps that in memory.</param>
    /// <param name="switchedOn">Names from "featureUnlock", such as "designersCup".</param>
    /// <param name="startsAt">The moment at which it is started, if that matters.</param>
    public EventServer(string? dataFolder, string[] switchedOn, DateTime? startsAt = null)
    {
        now = startsAt ?? now;
        var unlocks = new JObject { ["name"] = "featureUnlock", ["version"] = 1 };
        foreach (var name in switchedOn)
            (unlocks[name], unlocks[name + "Status"]) = (10, true);
        write("Configs/featureUnlock.json", unlocks.ToString());
        var calendar = Path.Combine(BuiltInContent.root, "Data", "Server");
        foreach (var file in Directory.GetFiles(calendar, "*.json", SearchOption.AllDirectories))
            write(Path.Combine("Server", Path.GetRelativePath(calendar, file)), File.ReadAllText(file));
        write("Configs/groups.json", File.ReadAllText(Path.Combine(BuiltInContent.root, "Data", "Configs", "groups.json")));
        server = new GameServer(new ServerOptions
        {
            dataFolder = dataFolder,
            contentFolder = _folder,
            utcNow = () => now,
            testerDevices = ["tester"],
        });
    }

    public GameServer server { get; }

    public DateTime now { get; set; } = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    public void pass(double hours) => now = now.AddHours(hours);

    /// <summary>Replaces a file of the content.</summary>
    public void write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder, path))!);
        File.WriteAllText(Path.Combine(_folder, path), text);
    }

    /// <summary>The whole reply to a command with the members of an anonymous object.</summary>
    public JObject ask(string deviceId, string command, object? members = null)
    {
        var request = new JObject { ["c"] = command, ["t"] = 1, ["s"] = ClientServerUtils.sign(1, ""), ["u"] = "u" };
        request["data"] = JObject.FromObject(members ?? new object());
        return JObject.Parse(server.answer(new ServerConnection(deviceId, static _ => { }), request.ToString()));
    }

    /// <summary>An event's line of a fresh events status.</summary>
    public JToken status(string deviceId, GameEventType type, int level = LEVEL) =>
        ask(deviceId, "getEventsStatus", new { currentLevel = level })["data"]!["events"]!.Single(
            one => (int)one["eventType"]! == (int)type);

    /// <summary>The flags of that line that are set, such as "available joined".</summary>
    public string flags(string deviceId, GameEventType type, int level = LEVEL) =>
        string.Join(' ', ((JObject)status(deviceId, type, level)).Properties()
            .Where(static one => one.Value is JValue { Value: true }).Select(static one => one.Name));

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(_folder, true);
    }
}
