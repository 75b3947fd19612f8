using Velmora.Game.App.Contexts;

namespace Velmora.Game.Clubs.Quest;

public static class ClubQuestExtentions
{
    /// <summary>Never fails: without an answer it ends with <see cref="ClubQuestData.Empty"/>.</summary>
    public static Task<ClubQuestData> requestAsync(this IClubQuestStatusRequester dataRequester)
    {
        var received = new TaskCompletionSource<ClubQuestData>();
        dataRequester.request(received.SetResult);
        return received.Task;
    }

    /// <summary>The quest has no level of its own, and opens with the clubs.</summary>
    public static bool isClubQuestUnlocked(this IFeatureStatusProvider features) =>
        features.isFeatureUnlocked(GameFeatures.CLUB_QUESTS) && features.isFeatureUnlocked(GameFeatures.GROUPS);
}
