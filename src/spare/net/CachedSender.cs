using Velmora.Game.Net.Api;

namespace Velmora.Spare.Net;

/// <summary>Answers from the last successful reply while that is fresh, and asks the server otherwise.</summary>
/// <param name="cacheExpirationTime">For how many seconds a reply is fresh.</param>
/// <param name="sendCommand">Asks the server.</param>
public sealed class CachedSender(int cacheExpirationTime, Action<Action<string>, Action<string>> sendCommand) : ICommandSenderLogic
{
    private double _expiration = double.MinValue;
    private string _data = "";

    public void send(Action<string>? onSuccess, Action<string>? onError)
    {
        if (World.current.clock.passedTime < _expiration)
        {
            answerInNextFrame(onSuccess).forget();
            return;
        }
        sendCommand(text =>
        {
            _expiration = World.current.clock.passedTime + cacheExpirationTime;
            _data = text;
            onSuccess?.Invoke(text);
        }, error => onError?.Invoke(error));
    }

    /// <summary>Makes the next call go to the server.</summary>
    public void expireCache() => _expiration = World.current.clock.passedTime;

    private async Task answerInNextFrame(Action<string>? onSuccess)
    {
        await Delay.frame();
        onSuccess?.Invoke(_data);
    }
}
