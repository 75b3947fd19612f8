using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Luck;

/// <summary>Claims today's reward.</summary>
public sealed class ClaimDailyLuckCommand(string deviceId)
    : SerializableServerCommand<ClaimDailyLuckCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "claimDailyLuckV2";

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int nextTimeToRequest;
        }
    }
}
