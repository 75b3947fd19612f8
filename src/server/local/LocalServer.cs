using Velmora.Game.Account.Social;
using Velmora.Game.App.Scenes;
using Velmora.Game.Content;
using Velmora.Game.Core.Time;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Server.Content;
using Velmora.Server.Store;

namespace Velmora.Server.Local;

/// <summary>Starts a server inside the running game and plugs it in, so that the game plays on a machine with no network.</summary>
public sealed class LocalServer : IDisposable
{
    private const float SECONDS_BETWEEN_LOOKS = 30;

    private readonly World _world = World.current;
    private bool _isStopped;

    /// <param name="contentFolder">The folder with the game's own configurations and levels.</param>
    /// <param name="content">What that folder and the game's own hold, if somebody has read it already.</param>
    /// <param name="store">The server's store in the game's data folder, if somebody has opened it already.</param>
    public LocalServer(string? contentFolder, ServerContent? content = null, Database? store = null)
    {
        var options = new ServerOptions
        {
            dataFolder = _world.options.dataFolder,
            isThrownAway = _world.options.isThrownAway,
            contentFolder = contentFolder,
            isInsideGame = true,
            builtFilesFolder = Path.Combine(BuiltInContent.made, "Files"),
            signSalt = ClientServerUtils.SIGN_SALT,
            picturesFolder = AssetFolder.find().pictures,
            utcNow = () => _world.clock.utcNow,
        };
        server = new GameServer(options, content, store);
        if (server.database.wasDamaged)
            StartNotices.add(StartNotices.damagedStore);
        DeviceIdentifierProvider.findFormer = () => server.actFor("", static request => request.accounts.findOnlyDevice());
        PlayerTime.isDevices = true;
        SocketClients.create = _ => new LocalSocketClient(server);
        SocketClients.createForTracking = _ => new LocalSocketClient(server);
        Web.handler = new LocalWebHandler(server);
        var local = new ServerAddresses.Endpoints { API = LocalWebHandler.ADDRESS, TRACKING_SERVER = LocalWebHandler.ADDRESS };
        var addresses = EnvironmentLinks.addresses;
        addresses.DEV = addresses.STAGE = addresses.LIVE = local;
        addresses.IP_SERVICES = [];
        if (addresses.CDN == "")
            addresses.CDN = LocalWebHandler.ADDRESS;
        lookForNewContent();
    }

    public GameServer server { get; }

    public void Dispose()
    {
        _isStopped = true;
        server.Dispose();
    }

    private void lookForNewContent() => _world.delays.add(SECONDS_BETWEEN_LOOKS, true, () =>
    {
        if (_isStopped)
            return;
        _world.loop.onWorker(server.lookForNewContent).forget();
        _world.loop.onWorker(server.lookAtWhatIsDue).forget();
        lookForNewContent();
    });
}
