using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc/>
public sealed class QuestUpdateSender(Func<GroupMemberInfo> getGroupInfo) : IQuestUpdateSender
{
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IEventManager _eventManager = null!;

    public event Action? onUpdated;

    public void updateQuest(int progression)
    {
        var info = getGroupInfo();
        if (!isGroupMember() || !info.hasActiveClubQuest())
            return;
        _commandSender.send(new GroupQuestUpdateCommand(Club.myId, info.questId, info.groupId, progression),
            _ => onUpdated?.Invoke(), null);
        onUpdated?.Invoke();
    }

    public bool isGroupMember() => getGroupInfo().isGroupMember();

    [OnFieldsInjected]
    private void onInitialized() => _eventManager.addListener(GameSceneEvents.LevelCompleted, () => updateQuest(1));
}
