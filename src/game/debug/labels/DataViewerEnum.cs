/*
 * Selects the text that DataViewer.describe builds.
 */
namespace Velmora.Game.Debug.Labels;

/// <summary>What a <see cref="DataViewer"/> shows.</summary>
public enum DataViewerEnum
{
    /// <summary>
    /// Has no text of its own, so the label becomes empty.
    /// </summary>
    NONE = 0,
    PLAYER_ID = 1,
    ENV = 2,
    GIT_VERSION = 3,
    APP_VERSION = 4,
    PLAYER_COHORT = 5,
    APP_VERION_AND_CONFIG_PACK_VERSION = 6,
    APP_VERSION_AND_ENVIRONMENT = 7,
    SHORT_PLAYER_ID = 8,
    /// <summary>
    /// This kind and the next also make showData request the linked ids.
    /// </summary>
    SHORT_PLAYER_ID_WITH_LINKED_ACCOUNTS = 9,
    PLAYER_ID_WITH_LINKED_ACCOUNTS = 10,
    APP_VERSION_WITH_BUILD_VERSION = 11,
    PLAYER_NAME = 12,
}
