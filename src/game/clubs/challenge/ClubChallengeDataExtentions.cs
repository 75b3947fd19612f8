using Velmora.Game.App.Contexts;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Challenge;

public static class ClubChallengeDataExtentions
{
    public static IEventExpiratonDataProvider asExpirationData(this ClubChallengeData data) =>
        new EventExpirationDataProvider(data.cooldown);

    public static bool isClubChallengeUnlocked(this IFeatureStatusProvider features) =>
        features.isFeatureUnlocked(GameFeatures.CLUB_CHALLANGE) && features.isFeatureUnlocked(GameFeatures.GROUPS);
}
