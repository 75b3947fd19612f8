using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>What follows from the state of a race, and what a level means to it.</summary>
public static class SeahorseDataExtentions
{
    public static IEventExpiratonDataProvider asExpirationData(this SeahorseData data) => new EventExpirationDataProvider(data.cooldown);

    public static int getPrizesWonByOtherPlayers(this SeahorseData data, string userDeviceId) =>
        data.leaderboard?.Count(row => row.receivedRewardPlace != 0 && row.deviceId != userDeviceId) ?? 0;

    /// <summary>A lost level costs nothing in a race.</summary>
    public static GetSeahorseEventCommand.ActionType asSeahorseEventType(this EventsDataUpdater.RequestType request) =>
        request == EventsDataUpdater.RequestType.WIN ? GetSeahorseEventCommand.ActionType.Win : GetSeahorseEventCommand.ActionType.Status;
}
