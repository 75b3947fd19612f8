namespace Velmora.Game.Core.Constants;

/// <summary>The names of stored settings.</summary>
public static partial class ApplicationConstants
{
    public const string TRAKING_INSTALL_PREFS_KEY = "TrackingInstall";

    /// <summary>1 starts the current level as soon as the room is there.</summary>
    public const string IS_LAUNCHED_FROM_LEVEL_EDITOR_KEY = "IsLaunchedFromLevelEditor";

    public const string PLAYER_ID_PREFS_KEY = "PlayerId";
    public const string SHORT_PLAYER_ID_PREFS_KEY = "ShortPlayerId";
    public const string BEGINNER_EVENTS_STATUS_PREFS_KEY = "BeginnerEventsStatus";
}
