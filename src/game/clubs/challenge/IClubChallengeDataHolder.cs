using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>Holds what the server last said of the club's challenge.</summary>
public interface IClubChallengeDataHolder : IEventDataHolder<ClubChallengeData>;
