using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the club challenge.</summary>
[KeepsUnknown]
public sealed class ClubChallengePersistenceData : IEquatable<ClubChallengePersistenceData>
{
    public int id;
    public int _introShownForId = -1;

    /// <summary>The last contest of whose loss the player has been told.</summary>
    public int lossShownForId;

    public void clear()
    {
        id = 0;
        _introShownForId = -1;
        lossShownForId = 0;
    }

    public bool isIntroShown(int activeQuestId) => _introShownForId == activeQuestId;

    public void markIntroAsShown(int clubChallengeId) => _introShownForId = clubChallengeId;

    public bool Equals(ClubChallengePersistenceData? other) =>
        other != null && id == other.id && _introShownForId == other._introShownForId && lossShownForId == other.lossShownForId;
}
