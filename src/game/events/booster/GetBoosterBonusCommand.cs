/*
 * Pairs the request, sent under its name with the device id, with the shape of its reply.
 */
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Booster;

/// <summary>Asks whether the booster bonus works for the player.</summary>
public sealed class GetBoosterBonusCommand(string deviceId) : SerializableServerCommand<GetBoosterBonusCommand.Response>(name, deviceId)
{
    public const string name = "getBoosterBonus";

    public sealed class Response : BaseResponse
    {
        /// <summary>
        /// Null means no bonus: the requester then returns inactive data.
        /// </summary>
        public Data? data;

        public sealed class Data
        {
            public int id;
            public long cooldown;
        }
    }
}
