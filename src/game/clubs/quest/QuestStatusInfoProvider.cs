using Velmora.Game.Clubs.Core.Monitors;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc/>
public sealed class QuestStatusInfoProvider : IQuestStatusInfoProvider
{
    private bool _isInGroup;
    private bool _isQuestActive;
    private bool _hasRewardToClaim;

    public QuestStatusInfoProvider(IQuestStatusUpdater updater, IJoinGroupMonitor joinMonitor, ICreateGroupMonitor createMonitor,
        ILeaveGroupMonitor leaveMonitor)
    {
        updater.onUpdated += take;
        joinMonitor.onJoinToGroupSuccess += reply => take(new ClubQuestData(reply));
        createMonitor.onGroupCreated += () => _isInGroup = true;
        leaveMonitor.onGroupLeft += () => _isInGroup = false;
    }

    public bool isInGroup() => _isInGroup;

    public bool isQuestActive() => _isQuestActive;

    public bool hasRewardsToClaim() => _hasRewardToClaim;

    private void take(ClubQuestData data) =>
        (_isInGroup, _isQuestActive, _hasRewardToClaim) = (data.isInGroup, data.available, data.hasRewardToClaim());
}
