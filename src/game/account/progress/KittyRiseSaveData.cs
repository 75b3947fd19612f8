using Velmora.Game.Core.Json;
using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the kitty rise.</summary>
public sealed class KittyRiseSaveData : IEventIntro, IEquatable<KittyRiseSaveData>
{
    [OmitNull] public List<KittyRiseHistoryData> history = [];
    public bool isEventOverPopupSeen;
    public int configVersion = -1;
    public int isIntroShownForEventId = -1;
    public EventIntroMode _introMode;

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    public bool Equals(KittyRiseSaveData? other) =>
        other != null && isEventOverPopupSeen == other.isEventOverPopupSeen
        && isIntroShownForEventId == other.isIntroShownForEventId && _introMode == other._introMode
        && configVersion == other.configVersion && history.SequenceEqual(other.history);
}
