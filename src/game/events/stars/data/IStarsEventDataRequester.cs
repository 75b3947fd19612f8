using Velmora.Game.Account.Progress;
using static Velmora.Game.Events.Stars.Data.GetStarsEventCommand;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>
/// Asks the server about the stars event. A reply of any status is announced; without one that can be read, the request fails.
/// </summary>
public interface IStarsEventDataRequester
{
    event Action<StarsEventData> onDataUpdated;

    /// <param name="deltaDebug">Seconds by which a tester moves the event's clock.</param>
    Task<StarsEventData> requestAsync(ActionType actionType = ActionType.Status, int deltaDebug = 0);

    /// <summary>With an outcome that a tester has chosen.</summary>
    Task<StarsEventData> requestAsync(ActionType actionType, StarsEventPersistenceData.Status requestStatus, int deltaDebug);
}
