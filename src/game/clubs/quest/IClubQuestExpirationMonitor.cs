using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Quest;

/// <summary>Tells when the time of the club's quest is up.</summary>
public interface IClubQuestExpirationMonitor : IEventExpirationMonitor;
