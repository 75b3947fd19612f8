/*
 * Translates each loading step into the fixed text that LoadingStepsTracker puts into the log and
 * into the event for analytics. The texts are reported exactly as they stand here, so changing one
 * changes the value that analytics receive.
 */
namespace Velmora.Game.Tracking;

/// <summary>The texts of the loading steps as they are reported.</summary>
public static class LoadingStepsDescription
{
    /// <summary>
    /// Each of the 21 steps has its own arm, because the text can't be derived from the name:
    /// SocketReconnection, for example, is reported as "Reconnection". A new step needs an arm too,
    /// or track() throws after its listeners have been told but before anything is logged or
    /// reported.
    /// </summary>
    public static string get(LoadingSteps step) => step switch
    {
        LoadingSteps.ConfigsAndAuthComplete => "Configs And Auth Complete",
        LoadingSteps.ConfigsReady => "Configs ready",
        LoadingSteps.EnsureAuthComplete => "Ensure auth complete",
        LoadingSteps.AuthComplete => "Auth complete",
        LoadingSteps.InitSceneComponents => "Init Scene components",
        LoadingSteps.ShowUIStarted => "Show UI started",
        LoadingSteps.ShowUIEnded => "Show UI ended",
        LoadingSteps.LoadRoomSceneStarted => "Load room scene started",
        LoadingSteps.PreloadedSceneActivated => "Preloded scene activated",
        LoadingSteps.TransitionScreenShown => "Transision screen shown",
        LoadingSteps.SceneTransitionScreenHidden => "SceneTransitionScreen hidden",
        LoadingSteps.RoomInitialized => "Room Initialized",
        LoadingSteps.RoomAssetLoadingStarted => "Room Asset Loading Started",
        LoadingSteps.RoomAssetLoadingCompleted => "Room Asset Loading Completed",
        LoadingSteps.EnsureConfigsUpdated => "Ensure configs updated",
        LoadingSteps.SocketReconnection => "Reconnection",
        LoadingSteps.PlayerDataParseError => "Player data parsing error",
        LoadingSteps.ConfigsParseError => "Configs parsing error",
        LoadingSteps.RoomAssetLoadingError => "Room asset loading error",
        LoadingSteps.ShopInitializationError => "Shop initialization error",
        LoadingSteps.ShopInitializedSuccessfully => "Shop initialized successfully",
        _ => throw new ArgumentException($"No description for step {step}"),
    };
}
