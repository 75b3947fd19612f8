using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the stars event.</summary>
public sealed class StarsEventPersistenceData : IEventIntro, IEquatable<StarsEventPersistenceData>
{
    [OmitNull, JsonProperty("csi")] public List<int> completedSubEvents = [];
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

    [JsonIgnore]
    public StarsEventType type
    {
        get => (StarsEventType)_type;
        set => _type = (int)value;
    }

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    public bool Equals(StarsEventPersistenceData? other) =>
        other != null && _type == other._type && id == other.id && subId == other.subId
        && completedSubEvents.SequenceEqual(other.completedSubEvents)
        && bseInformationPopupSeen == other.bseInformationPopupSeen && leaderBoardWasOpen == other.leaderBoardWasOpen
        && lastScore == other.lastScore && completed == other.completed
        && _introShownOnId == other._introShownOnId && _introShownOnSubId == other._introShownOnSubId
        && _introMode == other._introMode;
}
