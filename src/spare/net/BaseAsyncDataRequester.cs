using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;

namespace Velmora.Spare.Net;

/// <summary>Reads replies on a worker thread for the features that ask the server for their data. None does so today.</summary>
public abstract class BaseAsyncDataRequester
{
    protected delegate void OnParseCompleteDelegate<in T>(T? result);

    /// <summary>
    /// Calls back on the main thread with the reply, or with null where it can't be read. Without the converter, members that
    /// can't be read keep their defaults.
    /// </summary>
    protected static void parseDataAsync<T>(OnParseCompleteDelegate<T>? callback, string response, bool useConfigConverter)
        where T : class => parse(callback, response, useConfigConverter).forget();

    private static async Task parse<T>(OnParseCompleteDelegate<T>? callback, string response, bool useConfigConverter)
        where T : class
    {
        T? result = null;
        try
        {
            result = await World.current.loop.onWorker(() => useConfigConverter
                ? JsonMapper.read<T>(response, new ConfigConverter())
                : JsonConvert.DeserializeObject<T>(response, ApplicationConstants.jsonSerializerSettings));
        }
        catch (JsonException error)
        {
            Log.error($"[BaseAsyncDataRequester] a reply can't be read: {error.Message}");
        }
        callback?.Invoke(result);
    }
}
