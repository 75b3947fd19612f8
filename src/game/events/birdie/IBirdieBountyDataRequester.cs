namespace Velmora.Game.Events.Birdie;

/// <summary>Asks the server about the birdie bounty. Every request ends with a state: the empty one where it has failed.</summary>
public interface IBirdieBountyDataRequester
{
    /// <summary>Raised with each reply, before its caller hears of it; not for a request that has failed.</summary>
    event Action<BirdieBountyData> onDataReceived;

    void request(GetBirdieBountyCommand.ActionType action, Action<BirdieBountyData> onComplete);

    /// <param name="debugDelta">Seconds by which a tester moves the event's clock.</param>
    void request(GetBirdieBountyCommand.ActionType action, Action<BirdieBountyData> onComplete, int debugDelta);
}
