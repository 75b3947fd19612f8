using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Game.Events.Kitty;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the kitty rise.</summary>
[KeepsUnknown]
public sealed class KittyRiseSaveData : IEventIntro, IEquatable<KittyRiseSaveData>
{
    [OmitNull] public List<KittyRiseHistoryData> history = [];
    public bool isEventOverPopupSeen;
    public int configVersion = -1;
    public int isIntroShownForEventId = -1;
    public EventIntroMode _introMode;

    public void add(KittyRiseData kittyRiseData) => history.Add(kittyRiseData.asHistoryData());

    /// <summary>Keeps only the last state, in a new list: a play-back may still be reading the old one.</summary>
    public void clearAnimationData() => history = [.. history.TakeLast(1)];

    /// <summary>The player has seen all that has happened.</summary>
    public void clear()
    {
        clearAnimationData();
        (_introMode, isEventOverPopupSeen) = (EventIntroMode.Preface, false);
    }

    /// <summary>Another climb has begun, and nothing of the last is played back in it.</summary>
    public void beginClimb(KittyRiseData first) =>
        (history, configVersion, isEventOverPopupSeen) = ([first.asHistoryData()], first.configVersion, false);

    public void reset()
    {
        history.Clear();
        (_introMode, isEventOverPopupSeen, configVersion, isIntroShownForEventId) = (EventIntroMode.Preface, false, -1, -1);
    }

    public void introShown(int currentEventId) => (isIntroShownForEventId, _introMode) = (currentEventId, EventIntroMode.Preface);

    public bool isIntroShown(int currentEventId) => currentEventId == isIntroShownForEventId;

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    public bool Equals(KittyRiseSaveData? other) =>
        other != null && isEventOverPopupSeen == other.isEventOverPopupSeen
        && isIntroShownForEventId == other.isIntroShownForEventId && _introMode == other._introMode
        && configVersion == other.configVersion && history.SequenceEqual(other.history);
}
