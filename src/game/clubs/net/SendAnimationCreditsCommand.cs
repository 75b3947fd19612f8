using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Answers a member's request for animation credits.</summary>
public sealed class SendAnimationCreditsCommand(string from, string to, int groupId)
    : SerializableServerCommand<SendAnimationCreditsCommand.Response>(name, countsOnce: true)
{
    public const string name = "sendAnimationCredits";

    public readonly string from = from;
    public readonly string to = to;
    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
