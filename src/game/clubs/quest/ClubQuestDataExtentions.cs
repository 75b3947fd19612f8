using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Quest;

public static class ClubQuestDataExtentions
{
    public static IEventExpiratonDataProvider asExpirationData(this ClubQuestData data) => new EventExpirationDataProvider(data.cooldown);
}
