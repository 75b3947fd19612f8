using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Quest.Rewards;

/// <summary>Asks for the team chest. The reply names what it holds.</summary>
public sealed class ClaimQuestRewardCommand(string deviceId, int questId, int groupId)
    : SerializableServerCommand<ClaimQuestRewardCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "claimQuestReward";

    public readonly int questId = questId;
    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        [OmitNull] public Data data = new();

        public sealed class Data
        {
            public int rewardId;
        }
    }
}
