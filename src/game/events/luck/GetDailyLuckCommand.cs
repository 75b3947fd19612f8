using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Luck;

/// <summary>Asks for today's reward.</summary>
public sealed class GetDailyLuckCommand(string deviceId) : SerializableServerCommand<GetDailyLuckCommand.Response>(name, deviceId)
{
    public const string name = "getDailyLuckV2";

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            /// <summary>0 when there is nothing to open.</summary>
            public int rewardIdToOpen;

            public int day;
            public int nextTimeToRequest;
            public bool claimed;
        }
    }
}
