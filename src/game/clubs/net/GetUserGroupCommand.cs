using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Asks for the player's own club.</summary>
public sealed class GetUserGroupCommand(string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "getUserGroup";

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data : GroupRecord
        {
            public int askLivesCooldown;
            public int questCooldown;
            public int activeQuestId;
            public bool isQuestActive;
            public int timeToNextQuest;
            public int? questGracePeriod;
            public ClubQuest activeQuest = new();
            public ClubQuestLoss? lastLoss;
            public List<int> rewards = [];

            public bool isJoinedToClub() => groupId != 0;
        }
    }
}
