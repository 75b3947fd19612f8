using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content.Updates;

/// <inheritdoc cref="IConfigLoader"/>
public sealed class ConfigLoader(ICommandSender commandSender, IDeviceIdentifierProvider deviceIdentifierProvider) : IConfigLoader
{
    private readonly List<Action<LoadedConfigs>> _listeners = [];
    private IConfigProvider? _configProvider;

    public event Action<LoadedConfigs> complete = delegate { };

    /// <summary>Raised with the reason when a reply can't be read.</summary>
    public event Action<string> parsingError = delegate { };

    /// <summary>Raised when the server takes nothing from this game, since it signs with another salt.</summary>
    public event Action refused = delegate { };

    public void loadConfigs(
        IEnumerable<BaseConfig> configListToLoad, IConfigProvider configProvider, Action<LoadedConfigs> onComplete)
    {
        _configProvider = configProvider;
        _listeners.Add(onComplete);
        var responseHandler = new ResponseHandler();
        responseHandler.registerHandler(GetConfigsCommand.name, onReply);
        responseHandler.registerErrorHandler(GetConfigsCommand.name, error =>
        {
            Log.error("[ConfigLoader] load configs failed with error : " + error);
            finish(default);
        });
        commandSender.sendCommand(
            new GetConfigsCommand(configProvider.getPackVersion(), configListToLoad, deviceIdentifierProvider.getDeviceId()),
            responseHandler);
    }

    private void onReply(string text)
    {
        if (string.IsNullOrEmpty(text))
        {
            onParseError("responseToParse is null or empty");
            return;
        }
        GetConfigsCommand.Response response;
        List<BaseConfig> configs;
        try
        {
            response = JsonMapper.read<GetConfigsCommand.Response>(text);
            configs = response.data?.configs ?? [];
        }
        catch (JsonException error)
        {
            onParseError(error.Message);
            return;
        }
        if (response.status_code == ClientServerAPICodes.StatusCode.PERMISSION_DENIED)
        {
            Log.error("[ConfigLoader] the server refuses this game. \"signSalt\" in velmora.json must be what the server has in VELMORA_SIGN_SALT");
            refused();
            finish(default);
            return;
        }
        if (response.data?.rawConfigs == null)
        {
            Log.error("[ConfigLoader] can't load remote configs. Parsed response is null");
            onParseError("Parse result is null or empty");
            return;
        }
        if (response.status_code != ClientServerAPICodes.StatusCode.SUCCESS)
        {
            Log.error($"[ConfigLoader] can't load remote configs. Status code : {response.status_code}");
            finish(default);
            return;
        }
        _configProvider!.applyConfigs(configs, "ConfigLoader");
        Log.info($"[ConfigLoader] AppVer:{ApplicationVersion.text} packageVersion:{response.data.packVersion}");
        finish(new LoadedConfigs(response.data.packVersion, response.data.rawConfigs));
    }

    private void onParseError(string error)
    {
        Log.error("[ConfigLoader] configs parse error : " + error);
        parsingError(error);
        finish(default);
    }

    private void finish(LoadedConfigs loaded)
    {
        Action<LoadedConfigs>[] listeners = [.. _listeners];
        _listeners.Clear();
        foreach (var listener in listeners)
            listener(loaded);
        complete(loaded);
    }
}
