namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>
/// Asks the server about the race. No request fails: one that goes wrong ends with the empty state, and a refusal is not announced.
/// </summary>
public interface ISeahorseDataRequester
{
    event Action<SeahorseData> onDataReceived;

    /// <param name="deltaTime">Seconds by which a tester moves the race's clock.</param>
    Task<SeahorseData> requestAsync(GetSeahorseEventCommand.ActionType actionType, int deltaTime = 0);
}
