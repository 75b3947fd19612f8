using Velmora.Game.Core.Json;
using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the club quest.</summary>
[KeepsUnknown]
public sealed class ClubQuestPersistenceData : IEventIntro, IEquatable<ClubQuestPersistenceData>
{
    public int activeQuestId;
    public bool finishedPopupShown;
    public int _introShownForId = -1;
    public EventIntroMode _introMode;

    /// <summary>The last quest of whose loss the player has been told.</summary>
    public int lossShownForId;

    public void clear()
    {
        _introShownForId = -1;
        _introMode = EventIntroMode.Preface;
        finishedPopupShown = false;
        activeQuestId = 0;
        lossShownForId = 0;
    }

    /// <summary>Takes part in a quest; none is told by null.</summary>
    public void join(int? questId)
    {
        activeQuestId = questId ?? -1;
        finishedPopupShown = false;
    }

    public bool isIntroShown(int eventId) => _introShownForId == eventId;

    public void markIntroAsShown(int eventId)
    {
        _introShownForId = eventId;
        _introMode = EventIntroMode.Preface;
    }

    public bool isPrefaceIntro() => _introMode == EventIntroMode.Preface;

    public void setStartingIntroMode() => _introMode = EventIntroMode.Starting;

    public bool Equals(ClubQuestPersistenceData? other) =>
        other != null && activeQuestId == other.activeQuestId && finishedPopupShown == other.finishedPopupShown && lossShownForId == other.lossShownForId
        && _introShownForId == other._introShownForId && _introMode == other._introMode;
}
