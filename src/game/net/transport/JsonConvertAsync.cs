using Velmora.Engine;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Net.Transport;

/// <summary>Writes and reads large records on a worker thread. The result comes in a later frame, never in the same step.</summary>
public static class JsonConvertAsync
{
    public static Task<T> DeserializeObject<T>(string data) => convert(() => JsonMapper.read<T>(data));

    /// <summary>The record must not change until the task has ended.</summary>
    public static Task<string> SerializeObject<T>(T data) => convert(() => JsonMapper.write(data));

    private static async Task<T> convert<T>(Func<T> conversion)
    {
        var result = await World.current.loop.onWorker(conversion);
        await Delay.frame();
        return result;
    }
}
