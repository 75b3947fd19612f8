/*
 * Lets configurations travel with ordinary commands. sendCommand adds the list of held ones to the
 * command and registers a handler of its own beside the caller's, under the same command name.
 * That handler passes the reply to onReply, which hands the configurations to the updater. An
 * unreadable reply is only logged, and the updater hears nothing of it.
 */
using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Spare.Net;

namespace Velmora.Spare.Content;

/// <summary>
/// Lists the held configurations with every command and takes in those that come back with any reply. The game sends
/// without it.
/// </summary>
public sealed class CommandSenderWithConfig(
    string serverAddress,
    IConnectionChecker connectionChecker,
    IServerTimestampHolder serverTimestampHolder,
    IConfigUpdater configUpdater,
    IConfigProvider configProvider) : CommandSender(serverAddress, connectionChecker, serverTimestampHolder)
{
    public override void sendCommand(BaseServerCommand command, IResponseHandler responseHandler)
    {
        var own = new ResponseHandler();
        own.registerErrorHandler(command.getCommandName(), error =>
            Log.error("[CommandSenderWithConfig] load configs failed with error : " + error));
        own.registerHandler(command.getCommandName(), text =>
        {
            Log.info("[CommandSenderWithConfig] loading succeed");
            onReply(text);
        });
        // Has to come before base.sendCommand, or the list would miss the command it belongs to.
        command.addConfigVersionsToCheck(configProvider.getConfigList());
        base.sendCommand(command, new MultipleResponseHandler([own, responseHandler]));
    }

    private void onReply(string text)
    {
        BaseResponseWithConfigs response;
        List<BaseConfig> configs;
        try
        {
            response = JsonMapper.read<BaseResponseWithConfigs>(text);
            // A reply without data or configurations counts as an empty list, not as an error.
            configs = response.data?.configs ?? [];
        }
        catch (JsonException error)
        {
            // The caller's own handler still gets the reply.
            Log.error("[CommandSenderWithConfig] can't read the reply : " + error.Message);
            return;
        }
        var packVersion = response.data?.packVersion ?? 0;
        if (response.status_code != ClientServerAPICodes.StatusCode.SUCCESS)
        {
            Log.error($"[CommandSenderWithConfig] can't load remote configs. Status code : {response.status_code}");
            // After a failed status nothing is applied; the updater is still told, with null in
            // place of the configurations.
            configUpdater.onConfigsUpdated(new LoadedConfigs(packVersion, null));
            return;
        }
        // The parsed configurations are applied first; only then is the update reported, with the
        // raw ones from the same reply.
        configUpdater.applyConfigs(configs, "CommandSenderWithConfig");
        configUpdater.onConfigsUpdated(new LoadedConfigs(packVersion, response.data?.rawConfigs));
    }
}
