using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Localization;
using Velmora.Game.Events;

namespace Velmora.Game.Notifications;

/// <summary>Plans what a player who has just left is to be reminded of: full lives, the next three days, and the week's events.</summary>
public sealed class NotificationScheduler(
    IPushNotifications poster, Func<TimeSpan> getLivesDelay, IPushNotificationTimeCalculator times,
    Func<ILocalizationManager> getTexts, Func<IFeatureStatusProvider> getFeatures)
{
    private const string _livesMessage = "You have a full set of five lives to continue playing and beat more levels!";

    private static readonly TimeSpan _evening = TimeSpan.FromHours(20);

    private static readonly IReadOnlyList<WeeklyEvent> _eventsShedule =
    [
        new(GameEventType.StarsEvent, DayOfWeek.Sunday, "starsEventPN", GameFeatures.STARS_EVENT_PN),
        new(GameEventType.BirdieBounty, DayOfWeek.Tuesday, "earlyBirdPN", GameFeatures.EARLY_BIRD_PN),
        new(GameEventType.ClubQuest, DayOfWeek.Thursday, "clubQuestPN", GameFeatures.CLUB_QUESTS_PN),
    ];

    public void schedule()
    {
        plan(getTimeSpanToRegenerateLives(), _livesMessage);
        for (var days = 1; days <= 3; days++)
            plan(createTimeSpanFromHours(days * 24), _livesMessage);
        foreach (var weekly in _eventsShedule)
            if (getFeatures().isFeatureUnlocked(weekly.feature))
                plan(getTimeSpanForEvent(weekly.type), getMessageForEvent(weekly.type));
    }

    public TimeSpan getTimeSpanToRegenerateLives() => times.getShiftedScheduledTimeSpanTakingInAccountWorkingHours(getLivesDelay());

    public TimeSpan createTimeSpanFromHours(int hours) =>
        times.getShiftedScheduledTimeSpanTakingInAccountWorkingHours(TimeSpan.FromHours(hours));

    public TimeSpan getTimeSpanForEvent(GameEventType type) => times.getTimeSpanToNextDayOf(find(type).day, _evening);

    public string getMessageForEvent(GameEventType type) => getTexts().translate(find(type).textKey);

    private static WeeklyEvent find(GameEventType type) =>
        _eventsShedule.FirstOrDefault(weekly => weekly.type == type)
        ?? throw new ArgumentException($"[{nameof(NotificationScheduler)}] uknown type of event {type}");

    private void plan(TimeSpan delay, string message)
    {
        if (delay.TotalSeconds > 1)
            poster.scheduleNotification(delay, message);
    }

    private sealed record WeeklyEvent(GameEventType type, DayOfWeek day, string textKey, GameFeatures feature);
}
