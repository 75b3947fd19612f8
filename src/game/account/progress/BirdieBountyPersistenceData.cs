using Velmora.Game.Core.Json;
using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the birdie bounty.</summary>
[KeepsUnknown]
public sealed class BirdieBountyPersistenceData : IEventIntro, IEquatable<BirdieBountyPersistenceData>
{
    public int isIntroShownForEventId = -1;
    public EventIntroMode _introMode;
    public int prevPosition;
    public int currentPosition;
    public int configVersion;

    public void clear() =>
        (isIntroShownForEventId, _introMode, prevPosition, currentPosition, configVersion) = (-1, EventIntroMode.Preface, 0, 0, 0);

    public bool isIntroShown(int eventId) => isIntroShownForEventId != -1 && isIntroShownForEventId == eventId;

    public void introShown(int eventId) => (isIntroShownForEventId, _introMode) = (eventId, EventIntroMode.Preface);

    /// <summary>Whether the streak has grown since the bird was last seen.</summary>
    public bool needToShowTransitionAnimation(int eventId) => prevPosition < currentPosition;

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    public bool Equals(BirdieBountyPersistenceData? other) =>
        other != null && isIntroShownForEventId == other.isIntroShownForEventId && _introMode == other._introMode;
}
