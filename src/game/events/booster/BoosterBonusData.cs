using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Booster;

/// <summary>What the server says of the player's booster bonus.</summary>
public readonly record struct BoosterBonusData(bool active, int cooldown)
{
    public static BoosterBonusData Empty => default;

    public static BoosterBonusData create(GetBoosterBonusCommand.Response.Data data) =>
        new(true, EventExpirationDataProvider.clamp(data.cooldown));
}
