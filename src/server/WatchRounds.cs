namespace Velmora.Server;

/// <summary>Lets every <see cref="ServerWatch"/> look after each player.</summary>
internal sealed class WatchRounds(GameServer server)
{
    private const int LOOKS_AT_ONCE = 10;

    private static readonly IReadOnlyList<ServerWatch> _watches = [.. typeof(GameServer).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ServerWatch)) && !type.IsAbstract)
        .Select(type => (ServerWatch)Activator.CreateInstance(type)!)];

    public async Task look(IEnumerable<string> devices, CommandRunner.Transaction transact)
    {
        // Commands that arrive meanwhile needn't wait for all of them.
        foreach (var some in devices.Chunk(LOOKS_AT_ONCE))
            await Task.WhenAll(some.SelectMany(deviceId => _watches.Select(watch => look(watch, deviceId, transact))));
    }

    private async Task look(ServerWatch watch, string deviceId, CommandRunner.Transaction transact)
    {
        if (!server.tryToBegin())
            return;
        try
        {
            await transact(() =>
            {
                watch.look(new CommandRequest(server, deviceId, [], null));
                return CommandReply.success();
            });
        }
        catch (Exception error)
        {
            Log.exception(error, $"[GameServer] {watch.GetType().Name}");
        }
        finally
        {
            server.end();
        }
    }
}
