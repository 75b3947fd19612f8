using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Asks the club for animation credits.</summary>
public sealed class RequestAnimationCreditsCommand(string deviceId, int groupId)
    : BaseServerCommand(name, deviceId, countsOnce: true)
{
    public const string name = "requestAnimationCredits";

    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
