using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Quest;

/// <summary>The club's quest among the live events.</summary>
public sealed class ClubQuestEvent : LiveEvent
{
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IClubQuestStatusRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IClubQuestExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly IQuestIconUpdater _icon = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _features = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    public override GameEventType type => GameEventType.ClubQuest;

    public override bool isWithinReach => _features.isClubQuestUnlocked();

    public override bool isInPlay => data.isQuestActive;

    public override bool involvesPlayer => data.isInGroup;

    public override bool showsProgress => involvesPlayer && data.activeQuest is { isQuestActive: true, rewardReceived: false };

    public override bool hasRewardWaiting => isWithinReach && data.hasRewardToClaim();

    public override bool isNextWinMilestone =>
        data.activeQuest is { isQuestActive: true } quest && quest.questProgression + 1 == quest.maxQuestProgression;

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    private ClubQuestData data => _dataHolder.getData();

    public override void watchData(Action onChanged)
    {
        _dataHolder.onDataChanged += _ => onChanged();
        _icon.onStatusUpdate += onChanged;
    }

    public override Task refreshAsync() => _requester.requestAsync();

    public override bool isIconOn(EventData status) => _icon.isAvailable();

    /// <summary>The club plays on: only the player begins again.</summary>
    public override Task resetAsync()
    {
        _playerPersistenceManager.player.clubQuestData.clear();
        return refreshAsync();
    }

    public override BaseEventDebugContext createTesterScreen() => new ClubQuestDebugContext();
}
