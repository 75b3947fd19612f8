namespace Velmora.Game.Net.Api;

public static class ClientServerAPIExtensions
{
    /// <summary>Ends with the login, with how it ended.</summary>
    public static Task<string> ensureAuthCompleteAsync(this IClientServerAPI clientServerAPI)
    {
        var ended = new TaskCompletionSource<string>();
        clientServerAPI.ensureAuthComplete(text => ended.TrySetResult(text));
        return ended.Task;
    }
}
