using Velmora.Game.Core.Json;
using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the designers cup.</summary>
[KeepsUnknown]
public sealed class DesignersCupSaveData : IEventIntro, IEquatable<DesignersCupSaveData>
{
    public int isIntroShownForEventId = -1;
    public EventIntroMode _introMode;

    public bool isIntroShown(int id) => isIntroShownForEventId == id;

    public void introShown(int id) => (isIntroShownForEventId, _introMode) = (id, EventIntroMode.Preface);

    public void clear() => introShown(-1);

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    public bool Equals(DesignersCupSaveData? other) =>
        other != null && isIntroShownForEventId == other.isIntroShownForEventId && _introMode == other._introMode;
}
