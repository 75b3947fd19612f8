using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Game.App.Startup;

/// <summary>From an empty world to the lobby.</summary>
public static class GameStart
{
    private const string CURTAINS = "Prefabs/Popups/SceneTransitionScreen";

    /// <param name="built">What this build was made for.</param>
    /// <param name="plugServer">Puts a server into the game's own process; called where no address of one is set.</param>
    public static void run(Environment built, Action plugServer)
    {
        var folder = World.current.options.dataFolder;
        var settings = GameSettings.load(folder);
        var keys = InstallationKeys.load(folder, settings.keys);
        if (keys.saveKey.Length != 32 || keys.saveVector.Length != 16 || !(keys.saveKey + keys.saveVector).All(char.IsAscii))
            throw new InvalidOperationException($"The save key in {GameSettings.FILE} must have 32 ASCII characters and its vector 16.");
        // Read here, where a failure is told to the player; among the services it would leave the curtains closed.
        new DeviceIdentifierProvider().getDeviceId();
        ApplicationConstants.ENV = settings.environment.Length > 0 ? ApplicationConstants.GetEnvironment(settings.environment) : built;
        ApplicationConstants.ENCRIPTION_KEY = keys.saveKey;
        ApplicationConstants.ENCRIPTION_VECTOR = keys.saveVector;
        ClientServerUtils.SIGN_SALT = keys.signSalt;
        EnvironmentLinks.addresses = settings.addresses;
        if (EnvironmentLinks.SOCKET_API.Length == 0)
            plugServer();
        GameSession.createInstance();
        openLobby().forget();
    }

    /// <summary>The curtains come first, or the player would watch the scene being put together.</summary>
    private static async Task openLobby()
    {
        if (Resources.load<SceneObject>(CURTAINS) is { } curtains)
            await Pictures.bring(curtains);
        SceneSwitcher.load("Scenes/" + ApplicationConstants.LOBBY_SCENE_KEY);
    }
}
