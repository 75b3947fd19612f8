using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>Tells when the time of the club's challenge is up.</summary>
public interface IClubChallengeExpirationMonitor : IEventExpirationMonitor;
