using Velmora.Game.App.Platform;
using Velmora.Game.Core.Constants;
using Velmora.Game.Tracking.Firebase;

namespace Velmora.Game.Account.Login;

/// <summary>Keeps what the server says of a player beside their progress, for those who ask before the next login has ended.</summary>
internal static class AccountSettings
{
    private static StoredSettings settings => World.current.settings;

    public static void keepId(int userId, string shortUserId, int cohort)
    {
        FirebaseUserIdSetter.setUserId(userId.ToString());
        settings.setInt(ApplicationConstants.PLAYER_ID_PREFS_KEY, userId);
        settings.setText(ApplicationConstants.SHORT_PLAYER_ID_PREFS_KEY, shortUserId);
        settings.setInt(ApplicationConstants.COHORT_ID_PREFS_KEY, cohort);
    }

    public static void keepBeginnerEvents(bool areOn) => settings.setInt(ApplicationConstants.BEGINNER_EVENTS_STATUS_PREFS_KEY, areOn ? 1 : 0);

    public static void keepLogs(bool areOn)
    {
        if (World.current.log.handler is LogHandler filter)
            filter.isEnabled = areOn;
        settings.setInt(LogHandler.SETTING, areOn ? 1 : 0);
    }
}
