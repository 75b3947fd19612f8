using Velmora.Game.Events.Framework;
using ActionType = Velmora.Game.Events.Rush.GetStarRushEventCommand.ActionType;

namespace Velmora.Game.Events.Rush;

/// <inheritdoc cref="IStarRushDataRequester"/>
public sealed class StarRushDataRequester(EventClaims claims, IStarRushDataHolder holder)
    : EventDataRequester<StarRushData>, IStarRushDataRequester
{
    public Task<StarRushData> requestStatusAsync() => requestAsync(ActionType.Status, 0);

    public Task<StarRushData> requestJoinAsync() => requestAsync(ActionType.Join, 0);

    public Task<StarRushData> requestWinAsync() => requestAsync(ActionType.Win, 0);

    public Task<StarRushData> requestLoseAsync() => requestAsync(ActionType.Lose, 0);

    public Task<StarRushData> requestAsync(ActionType action, int debugDelta) => guard("Error requesting Star Rush data: ", async () =>
        announce(
            (await ask(new GetStarRushEventCommand(deviceId, action, _levelProgression.getLevelNumber(),
                debugDelta)
            { onlyAsks = action != ActionType.Join })).asStarRushData()));

    public Task<StarRushData> completeEventAsync() => guard("Error completing Star Rush event: ", async () =>
    {
        await claims.claim(new ClaimStarRushEventCommand(deviceId), holder.getData().id);
        return await requestStatusAsync();
    });

    public Task<StarRushData> resetAsync() => guard("Error resetting Star Rush event: ", async () =>
    {
        await ask(new ResetStarRushEventCommand(deviceId));
        claims.forget();
        // There is no race to ask about before the next pick.
        return announce(StarRushData.Empty);
    });

    private static async Task<StarRushData> guard(string failure, Func<Task<StarRushData>> request)
    {
        try
        {
            return await request();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.error(failure + error.Message);
            return StarRushData.Empty;
        }
    }
}
