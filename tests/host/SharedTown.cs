using Velmora.Game.Content;
using Velmora.Host;
using Velmora.Server;
using Velmora.Tests.Desktop.Events;

namespace Velmora.Tests.Host;

/// <summary>Two whole games with homes of their own, which play in turns on one host.</summary>
internal sealed class SharedTown : IAsyncDisposable
{
    private readonly EventLife _town;
    private readonly GameServer _server;
    private EventLife _playing;
    private HostedServer _host = null!;

    private SharedTown(EventLife town)
    {
        (_town, _playing) = (town, ann);
        _server = new GameServer(new ServerOptions
        {
            dataFolder = town.folder,
            contentFolder = Path.Combine(BuiltInContent.root, "Data"),
            builtFilesFolder = Path.Combine(BuiltInContent.made, "Files"),
            signSalt = SimulatedGame.SALT,
            utcNow = () => _playing.now,
        });
    }

    public EventLife ann { get; } = new();

    public EventLife bob { get; } = new();

    /// <param name="town">Holds the host's files and says what is switched on.</param>
    public static async Task<SharedTown> open(EventLife town)
    {
        var shared = new SharedTown(town);
        shared._host = await HostedServer.start(shared._server, "http://127.0.0.1:0");
        shared.ann.join(shared._host, SimulatedGame.SALT);
        shared.bob.join(shared._host, SimulatedGame.SALT);
        return shared;
    }

    /// <summary>Lets one of them play, from the moment on at which the last sitting ended.</summary>
    public void sit(EventLife who, Func<EventPlayer, Task> story)
    {
        who.away((_playing.now - who.now).TotalHours);
        _playing = who;
        who.sit(story);
    }

    public async ValueTask DisposeAsync()
    {
        await _host.DisposeAsync();
        _server.Dispose();
        foreach (var life in new[] { ann, bob, _town })
            life.Dispose();
    }
}
