using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Quest;

public static class ClubQuestDataExtentions
{
    /// <summary>
    /// The quest in which the club fell short, if the player has yet to hear of it: the present one, or one whose end nobody could
    /// tell before the next round began. Otherwise null.
    /// </summary>
    public static ClubQuestData? findUntoldLoss(this ClubQuestData data, ClubQuestPersistenceData saved)
    {
        // Between quests there is none that could have failed.
        if (data.activeQuestId > 0 && data.isQuestFailed() && !saved.finishedPopupShown && data.activeQuestId != saved.lossShownForId)
            return data;
        return data.lastLoss is { activeQuestId: var id } last && id != saved.lossShownForId
            && !(saved.finishedPopupShown && id == saved.activeQuestId)
            ? last
            : null;
    }

    public static IEventExpiratonDataProvider asExpirationData(this ClubQuestData data) => new EventExpirationDataProvider(data.cooldown);
}
