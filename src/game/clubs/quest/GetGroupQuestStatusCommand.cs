using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Quest;

/// <summary>Asks how the club's quest stands.</summary>
public sealed class GetGroupQuestStatusCommand(string deviceId, int debugTimeRewind = 0)
    : SerializableServerCommand<GetGroupQuestStatusCommand.Response>(name, deviceId)
{
    public const string name = "getGroupQuestStatus";

    public readonly int debugTimeRewind = debugTimeRewind;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public bool isInGroup;
            public int activeQuestId;
            public int? questGracePeriod;
            public int questCooldown;
            public int version;
            public int timeToNextQuest;
            [OmitNull] public ClubQuest activeQuest = new();
            public ClubQuestLoss? lastLoss;

            public bool isQuestActive() => activeQuest.isQuestActive;
        }
    }
}
