using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the birdie bounty.</summary>
public sealed class BirdieBountyPersistenceData : IEventIntro, IEquatable<BirdieBountyPersistenceData>
{
    public int isIntroShownForEventId = -1;
    public EventIntroMode _introMode;
    public int prevPosition;
    public int currentPosition;
    public int configVersion;

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    public bool Equals(BirdieBountyPersistenceData? other) =>
        other != null && isIntroShownForEventId == other.isIntroShownForEventId && _introMode == other._introMode;
}
