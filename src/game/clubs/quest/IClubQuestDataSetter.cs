using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Quest;

/// <summary>Replaces what is held of the club's quest.</summary>
public interface IClubQuestDataSetter : IEventDataSetter<ClubQuestData>;
