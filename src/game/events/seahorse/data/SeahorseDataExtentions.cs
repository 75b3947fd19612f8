using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Seahorse;

/// <summary>What follows from the state of a race.</summary>
public static class SeahorseDataExtentions
{
    public static IEventExpiratonDataProvider asExpirationData(this SeahorseData data) => new EventExpirationDataProvider(data.cooldown);

    public static int getPrizesWonByOtherPlayers(this SeahorseData data, string userDeviceId) =>
        data.leaderboard?.Count(row => row.receivedRewardPlace != 0 && row.deviceId != userDeviceId) ?? 0;
}
