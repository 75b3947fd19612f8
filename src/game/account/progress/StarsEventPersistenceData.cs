/*
 * Holds the player's state in one stars event: which event and sub-event it is, which sub-events
 * are over, the last score and how far the intro has come. The intro is remembered for a pair of
 * event and sub-event, so a new pair counts as not shown. clear() returns everything to "no
 * event", where -1 stands for no id and no score.
 */
using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the stars event.</summary>
[KeepsUnknown]
public sealed class StarsEventPersistenceData : IEventIntro, IEquatable<StarsEventPersistenceData>
{
    [OmitNull, JsonProperty("csi")] public List<int> completedSubEvents = [];
    /// <summary>
    /// Stored as a plain number and reached through the type property. A new instance holds 0,
    /// which reads as STARS_EVENT; only clear() makes it NONE.
    /// </summary>
    [JsonProperty("type")] private int _type;
    public int id;
    public int subId;
    public bool bseInformationPopupSeen;
    public bool leaderBoardWasOpen;
    public int lastScore = -1;
    public bool completed;
    [JsonProperty("introShownOnId")] public int _introShownOnId = -1;
    [JsonProperty("introShownOnSubId")] public int _introShownOnSubId = -1;
    [JsonProperty("introMode")] public EventIntroMode _introMode;

    /// <summary>How a level has ended.</summary>
    public enum Status
    {
        Lose = 0,
        Win = 1,
    }

    [JsonIgnore]
    public StarsEventType type
    {
        get => (StarsEventType)_type;
        set => _type = (int)value;
    }

    public bool isSubEventOver(int subEventId) => completedSubEvents.Contains(subEventId);

    /// <summary>
    /// Builds a new list instead of changing the old one, and a repeated id is dropped: [1, 2] with
    /// 2 stays [1, 2].
    /// </summary>
    public void completeSubEvent(int subEventId) => completedSubEvents = [.. completedSubEvents.Append(subEventId).Distinct()];

    /// <summary>How many of so many stars the board has not shown yet; none before it has shown any score.</summary>
    public int countUnseenStars(int score) => lastScore < 0 ? 0 : Math.Max(0, score - lastScore);

    public void clear()
    {
        (type, id, subId, lastScore, completedSubEvents) = (StarsEventType.NONE, -1, -1, -1, []);
        // introShown also sets the intro mode back to Preface, so no separate reset of it is
        // needed.
        completed = bseInformationPopupSeen = leaderBoardWasOpen = false;
        introShown(-1, -1);
    }

    public bool isIntroShown(int eventId, int subEventId) => _introShownOnId == eventId && _introShownOnSubId == subEventId;

    /// <summary>
    /// Begins with the preface for the new pair; setStartingIntroMode must be called after this, or
    /// its mode is overwritten.
    /// </summary>
    public void introShown(int eventId, int subEventId) =>
        (_introShownOnId, _introShownOnSubId, _introMode) = (eventId, subEventId, EventIntroMode.Preface);

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    /// <summary>
    /// Compares the finished sub-events in order, so [1, 2] and [2, 1] count as different.
    /// </summary>
    public bool Equals(StarsEventPersistenceData? other) =>
        other != null && _type == other._type && id == other.id && subId == other.subId
        && completedSubEvents.SequenceEqual(other.completedSubEvents)
        && bseInformationPopupSeen == other.bseInformationPopupSeen && leaderBoardWasOpen == other.leaderBoardWasOpen
        && lastScore == other.lastScore && completed == other.completed
        && _introShownOnId == other._introShownOnId && _introShownOnSubId == other._introShownOnSubId
        && _introMode == other._introMode;

    /// <summary>One level in a report to the server.</summary>
    public sealed record LevelItem(int level, Status status);
}
