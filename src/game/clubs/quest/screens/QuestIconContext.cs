using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The quest's icon in the room. When its time is up, it asks how the quest has ended.</summary>
public sealed class QuestIconContext : DataContext
{
    public const string name = "questIcon";
    public const string kQuestIconTimer = "questIconTimer";

    private const float REQUEST_UPDATE_DELAY = 2;

    private readonly ITimerManager _timerManager;
    private readonly IFeatureStatusProvider _features;
    private readonly IClubQuestDataHolder _dataHolder;
    private Action? _updateStatus;

    public QuestIconContext(ITimerManager timerManager, IFeatureStatusProvider featureStatusProvider,
        IClubQuestDataHolder clubQuestDataHolder)
    {
        (_timerManager, _features, _dataHolder) = (timerManager, featureStatusProvider, clubQuestDataHolder);
        _features.addListener(GameFeatures.CLUB_QUESTS, isUnlocked => available &= isUnlocked);
        (available, timer, isTimerFinished) = (false, "", false);
    }

    public bool available { get => getValue<bool>(); private set => setValue(value); }

    public string? timer { get => getValue<string>(); private set => setValue(value); }

    public bool isTimerFinished { get => getValue<bool>(); private set => setValue(value); }

    public void fillData(ClubQuestData clubQuestData, Action requestEventUpdate)
    {
        _updateStatus = requestEventUpdate;
        var held = _dataHolder.getData();
        available = _features.isFeatureUnlocked(GameFeatures.CLUB_QUESTS)
            && (held.activeQuest is { isQuestActive: true, rewardReceived: false } || held.hasRewardToClaim());
        isTimerFinished = clubQuestData.gracePeriodIsActive
            || clubQuestData.cooldownIsActive && (clubQuestData.activeQuest.readyToClaimReward || clubQuestData.rewardReceived);
        if (!clubQuestData.hasActiveQuest() || !clubQuestData.cooldownIsActive)
            return;
        _ = new ScheduleTimer(kQuestIconTimer, clubQuestData.cooldown, showTime, onExpired, _timerManager);
        showTime(clubQuestData.cooldown);
    }

    private void showTime(int seconds) => timer = TimeUtils.formatDDHH_HHMMSS(seconds);

    private void onExpired()
    {
        World.current.delays.add(REQUEST_UPDATE_DELAY, true, () => _updateStatus?.Invoke());
        timer = "";
    }
}
