using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework;

/// <summary>Closes an edition that is over for the player. The reply names the reward that it hands over.</summary>
public abstract class EventClaimCommand(string commandName, string deviceId)
    : SerializableServerCommand<EventClaimCommand.Response>(commandName, deviceId, countsOnce: true)
{
    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int id;

            /// <summary>0 where nothing was won.</summary>
            public int rewardId;
        }
    }
}
