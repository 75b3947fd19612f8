namespace Velmora.Game.Events.Kitty;

/// <summary>Asks the server about the climb. No request fails: one that goes wrong ends with the empty state.</summary>
public interface IKittyRiseDataRequester
{
    /// <summary>Raised with every result, before its request ends.</summary>
    event Action<KittyRiseData> onDataReceived;

    Task<KittyRiseData> requestAsync(GetKittyRiseCommand.ActionType actionType);

    /// <param name="deltaTime">Seconds by which a tester moves the climb's clock.</param>
    Task<KittyRiseData> requestAsync(GetKittyRiseCommand.ActionType actionType, int deltaTime);
}
