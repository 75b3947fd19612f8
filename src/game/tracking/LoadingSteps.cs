namespace Velmora.Game.Tracking;

/// <summary>The named steps of the start-up and of the way into a room, and what can go wrong there.</summary>
public enum LoadingSteps
{
    ConfigsAndAuthComplete = 0,
    ConfigsReady = 1,
    EnsureAuthComplete = 2,
    AuthComplete = 3,
    InitSceneComponents = 4,
    ShowUIStarted = 5,
    ShowUIEnded = 6,
    LoadRoomSceneStarted = 7,
    PreloadedSceneActivated = 8,
    TransitionScreenShown = 9,
    SceneTransitionScreenHidden = 10,
    RoomInitialized = 11,
    RoomAssetLoadingStarted = 12,
    RoomAssetLoadingCompleted = 13,
    EnsureConfigsUpdated = 14,
    SocketReconnection = 15,
    PlayerDataParseError = 16,
    ConfigsParseError = 17,
    RoomAssetLoadingError = 18,
    ShopInitializationError = 19,
    ShopInitializedSuccessfully = 20,
}
