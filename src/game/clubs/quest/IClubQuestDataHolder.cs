using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Quest;

/// <summary>Holds what the server last said of the club's quest.</summary>
public interface IClubQuestDataHolder : IEventDataHolder<ClubQuestData>;
