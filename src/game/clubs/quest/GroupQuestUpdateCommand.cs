using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Quest;

/// <summary>Counts won levels for the club's quest.</summary>
public sealed class GroupQuestUpdateCommand(string deviceId, int questId, int groupId, int levelsCompleted)
    : SerializableServerCommand<GroupQuestUpdateCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "groupQuestUpdate";

    public readonly int questId = questId;
    public readonly int groupId = groupId;
    public readonly int levelsCompleted = levelsCompleted;

    public sealed class Response : BaseResponse;
}
