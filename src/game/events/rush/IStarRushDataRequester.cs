namespace Velmora.Game.Events.Rush;

/// <summary>Asks the server about the race. No request fails: one that goes wrong is logged, and ends with the empty state.</summary>
public interface IStarRushDataRequester
{
    event Action<StarRushData> onDataUpdated;

    Task<StarRushData> requestStatusAsync();

    Task<StarRushData> requestJoinAsync();

    Task<StarRushData> requestWinAsync();

    Task<StarRushData> requestLoseAsync();

    /// <param name="debugDelta">Seconds by which a tester moves the race's clock.</param>
    Task<StarRushData> requestAsync(GetStarRushEventCommand.ActionType action, int debugDelta);

    /// <summary>Claims the race, which pays its prize if it was won, and asks for the status.</summary>
    Task<StarRushData> completeEventAsync();

    Task<StarRushData> resetAsync();
}
