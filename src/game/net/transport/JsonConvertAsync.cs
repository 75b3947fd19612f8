using Velmora.Game.Core.Json;

namespace Velmora.Game.Net.Transport;

/// <summary>
/// Writes and reads large records on a worker thread. Results come in a later frame, never in the same step, and in the
/// order in which they were asked for, however long each took.
/// </summary>
public static class JsonConvertAsync
{
    private static readonly Shared<Task> _last = new(() => Task.CompletedTask);

    public static Task<T> DeserializeObject<T>(string data) => convert(() => JsonMapper.read<T>(data));

    /// <summary>The record must not change until the task has ended.</summary>
    public static Task<string> SerializeObject<T>(T data) => convert(() => JsonMapper.write(data));

    private static async Task<T> convert<T>(Func<T> conversion)
    {
        var earlier = _last.value;
        var turn = new TaskCompletionSource();
        _last.value = turn.Task;
        var work = World.current.loop.onWorker(conversion);
        await Task.WhenAny(work);
        await earlier;
        var nextFrame = work.IsCompletedSuccessfully ? Delay.frame() : Task.CompletedTask;
        turn.SetResult();
        await nextFrame;
        return await work;
    }
}
