/*
 * Sends bounty commands and turns each reply into a BirdieBountyData. Both request methods lead to
 * send, which runs unawaited: it announces a usable reply to all listeners and then hands the same
 * state to the caller.
 */
using Newtonsoft.Json;
using Velmora.Game.Events.Framework;
using Velmora.Game.Net.Transport;
using ActionType = Velmora.Game.Events.Birdie.GetBirdieBountyCommand.ActionType;

namespace Velmora.Game.Events.Birdie;

/// <inheritdoc cref="IBirdieBountyDataRequester"/>
public sealed class BirdieBountyDataRequester : EventDataRequester<BirdieBountyData>, IBirdieBountyDataRequester
{
    public void request(ActionType action, Action<BirdieBountyData> onComplete) => request(action, onComplete, 0);

    public void request(ActionType action, Action<BirdieBountyData> onComplete, int debugDelta) =>
        send(new GetBirdieBountyCommand(deviceId, action, debugDelta), onComplete).forget();

    /// <summary>
    /// Each caller gets the reply to its own request: one that claims must not go on with the answer to an earlier question.
    /// </summary>
    private async Task send(GetBirdieBountyCommand command, Action<BirdieBountyData> onComplete)
    {
        // Stays the answer when the reply is missing, has no data or fails with one of the errors
        // caught below; none of these is announced.
        var data = BirdieBountyData.Empty;
        try
        {
            // A reply with data but another status than SUCCESS is still announced, as not
            // available. Only wins and losses are sent as outliving the game.
            if (await ask(command, outlivesGame: command.action is ActionType.Win or ActionType.Lose) is { data: { } state } reply)
                data = announce(new BirdieBountyData(reply.status_code == ClientServerAPICodes.StatusCode.SUCCESS, state));
        }
        catch (Exception error) when (error is ServerResponseException or JsonException)
        {
            Log.error($"[{nameof(GetBirdieBountyCommand)}] error:{error.Message}");
        }
        onComplete(data);
    }
}
