using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Binary;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Startup;
using Velmora.Server;
using Velmora.Server.Content;
using Velmora.Server.Local;
using Velmora.Server.Store;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Desktop;

/// <summary>The whole game with a server of its own in it, for a machine with no network.</summary>
public static class DesktopGame
{
    /// <summary>A published game too: only its settings can name a back end with a real store.</summary>
    private const Environment BUILT_FOR = Environment.LOCAL;

    private static readonly Shared<LocalServer?> _server = new();
    private static readonly Shared<ServerContent?> _content = new();
    private static readonly Shared<Database?> _store = new();

    /// <summary>The server inside the running game; null when the game plays on a host.</summary>
    public static GameServer? server => _server.value?.server;

    /// <summary>The configurations and levels that every game brings.</summary>
    internal static ServerContent readOwnContent() => GameServer.readContent(contentFolder, null);

    private static string contentFolder => Path.Combine(BuiltInContent.root, "Data");

    /// <summary>
    /// Does for the first time what takes long the first time, beside the <see cref="Rehearsal"/>, which draws
    /// nothing and finds no stored files. Any thread may do it.
    /// </summary>
    public static void getReady()
    {
        FirstPicture.getReady();
        Resources.readAhead(SceneLoader.CURTAINS, "Scenes/Lobby");
        new GameServer(new ServerOptions()).Dispose();
        BinaryText.read(BinaryText.toBytes(""));
        readAProgress();
        drawAWord();
    }

    /// <summary>Reads on another thread what takes longer than a frame may: the configurations, and what the server needs.</summary>
    public static async Task readAhead()
    {
        var (loop, options) = (World.current.loop, World.current.options);
        try
        {
            var configs = EmbeddedConfigProvider.readAhead();
            var content = loop.onWorker(() => GameServer.readContent(contentFolder, options.dataFolder));
            // Whoever has settings may play on a host.
            if (options.dataFolder is { } folder && !File.Exists(Path.Combine(folder, GameSettings.FILE)))
                _store.value = await loop.onWorker(() => GameServer.openStore(folder, options.isThrownAway));
            _content.value = await content;
            await configs;
        }
        catch (Exception error)
        {
            // The start will meet it again, and tells the player.
            Log.warning($"[Start] Something can't be read ahead: {error.Message}");
        }
    }

    /// <summary>Starts the game in an empty world; it ends up in the lobby.</summary>
    /// <param name="world">The empty world.</param>
    /// <param name="content">What the server hands out, if somebody else reads it.</param>
    public static void start(World world, Lazy<ServerContent>? content = null)
    {
        World.enter(world);
        GameStart.run(BUILT_FOR, () => _server.value = new LocalServer(contentFolder, _content.value ?? content?.Value, _store.value));
        (_content.value, _store.value) = (null, null);
    }

    /// <summary>Opens one scene without the game around it.</summary>
    public static void show(World world, string scene)
    {
        World.enter(world);
        // Popups ask for the session, which must not start the game around the scene.
        GameSession.enableUnitTests();
        SceneSwitcher.load(scene);
    }

    private static void readAProgress()
    {
        using var world = new World();
        using var encryption = new AESFileEncryption(new string('k', 32), new string('v', 16));
        var stored = encryption.encrypt(SaveChecksum.add(JsonMapper.write(new PlayerData())));
        var progress = JsonMapper.read<PlayerData>(SaveChecksum.verify(encryption.decrypt(stored)));
        // The login compares it with the server's, in a frame that has enough to do.
        var servers = progress.createCopy();
        ProgressMerger.merge(progress, progress, servers, 1);
        new PlayerDataComparer().compare(progress, servers);
        JsonMapper.write(progress.payments);
        JsonMapper.write(progress.rooms);
        JsonMapper.read<List<InboxMessage?>>("[]", new InboxConverter());
    }

    private static void drawAWord()
    {
        using var world = new World();
        new SceneObject("Camera").add<Camera>();
        var label = new SceneObject("Word", new SceneObject("Canvas").add<Canvas>().transform).add<Label>();
        label.style = "button";
        label.text = ApplicationConstants.PRODUCT_NAME;
        Screenshot.take(160, 120).Dispose();
    }
}
