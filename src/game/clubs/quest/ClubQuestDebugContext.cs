using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Quest.Flows;
using Velmora.Game.Clubs.Quest.Screens;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Quest;

/// <summary>The testers' screen of the club quest.</summary>
public sealed class ClubQuestDebugContext : BaseEventDebugContext
{
    public const string NAME = "clubQuestDebug";

    [InjectFromServiceLocator] private readonly IClubQuestStatusRequester _cqDataRequester = null!;
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _cqDataHolder = null!;
    [InjectFromServiceLocator] private readonly IGroupMemberInfoProvider _memberInfoProvider = null!;
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;

    public ClubQuestDebugContext()
        : base(NAME, GameFeatures.CLUB_QUESTS, GameEventType.ClubQuest, ClubQuestNavigationContext.NAME + ".gotoClubQuestCommand") =>
            addJoin();

    protected override int cooldown => data.cooldown;

    protected override int level => data.activeQuest is { isQuestActive: true } quest ? quest.questProgression : currentLevel;

    private GroupMemberInfo club => _memberInfoProvider.getGroupInfo();

    private ClubQuestData data => _cqDataHolder.getData();

    protected override string describe() =>
        !data.available ? "Not available" : data.isInGroup ? $"ACTIVE\n quest progress: {level}" : "Available, need reset and join";

    protected override bool isEventUnlocked() => featureStatusProvider.isClubQuestUnlocked();

    protected override async Task<bool> request(bool isWin, int debugTimeRewind)
    {
        if (isWin && data is { available: true, isInGroup: true, activeQuest.isQuestActive: true })
            await _commandSender.askAsync(
                new GroupQuestUpdateCommand(deviceIdentifierProvider.getDeviceId(), club.questId, club.groupId, 1));
        return (await ask(debugTimeRewind)).available;
    }

    /// <summary>Only asks: the club's quest moves on by its own button.</summary>
    protected override async Task<bool> requestWithOthers(bool isWin, int debugTimeRewind) =>
        await ask(debugTimeRewind) is { available: true, activeQuest.isQuestActive: true };

    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is ClubQuestMilestoneFlow ? LogItem.MILESTONE : "";

    private Task<ClubQuestData> ask(int debugTimeRewind)
    {
        var answered = new TaskCompletionSource<ClubQuestData>();
        _cqDataRequester.request(answered.SetResult, debugTimeRewind);
        return answered.Task;
    }
}
