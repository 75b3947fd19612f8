/*
 * Numbers the pictures that CharactersProvider looks up. Each value is written out, so adding a
 * pose doesn't shift the others.
 */
namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The pictures of the story characters, by pose.</summary>
public enum StoryDialogCharacters
{
    None = 0,
    /// <summary>
    /// Looked up like a pose, so it needs a sprite of its own, unlike None.
    /// </summary>
    Silhouette = 10,
    /// <summary>
    /// The pose is added to 100 here and to 200 for Oriska, so pose 5 is 105 or 205.
    /// </summary>
    Talvin_pose_1 = 101,
    Talvin_pose_2 = 102,
    Talvin_pose_3 = 103,
    Talvin_pose_4 = 104,
    Talvin_pose_5 = 105,
    Talvin_pose_6 = 106,
    Talvin_pose_7 = 107,
    Talvin_pose_8 = 108,
    Talvin_pose_9 = 109,
    Talvin_pose_10 = 110,
    Talvin_pose_11 = 111,
    Oriska_pose_1 = 201,
    Oriska_pose_2 = 202,
    Oriska_pose_3 = 203,
    Oriska_pose_4 = 204,
    Oriska_pose_5 = 205,
    Oriska_pose_6 = 206,
    Oriska_pose_7 = 207,
    Oriska_pose_8 = 208,
    Oriska_pose_9 = 209,
    Oriska_pose_10 = 210,
    Oriska_pose_11 = 211,
    Oriska_pose_12 = 212,
    Oriska_pose_13 = 213,
    Oriska_pose_14 = 214,
}
