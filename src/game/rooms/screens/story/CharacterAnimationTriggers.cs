/*
 * Names the animator's triggers for bringing characters on, taking them off and going on to the
 * next phrase, for each side of the stage. The strings have to match the animator's own, so
 * changing one here alone leaves its animation without a signal.
 */
namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>What the dialogue's animator is told about the characters.</summary>
public static class CharacterAnimationTriggers
{
    public const string HIDE_LEFT_CHARACTER_SIDE = "HideCharacterSideLeft";
    public const string HIDE_LEFT_CHARACTER_BOTTOM = "HideCharacterBottomLeft";
    public const string HIDE_RIGHT_CHARACTER_SIDE = "HideCharacterSideRight";
    public const string HIDE_RIGHT_CHARACTER_BOTTOM = "HideCharacterBottomRight";
    public const string SHOW_RIGHT_CHARACTER_SIDE = "ShowCharacterSideRight";
    public const string SHOW_RIGHT_CHARACTER_BOTTOM = "ShowCharacterBottomRight";
    public const string SHOW_LEFT_CHARACTER_SIDE = "ShowCharacterSideLeft";
    public const string SHOW_LEFT_CHARACTER_BOTTOM = "ShowCharacterBottomLeft";
    public const string NEXT_SPEECH_LEFT = "NextSpeechCharacterLeft";
    public const string NEXT_SPEECH_RIGHT = "NextSpeechCharacterRight";

    /// <summary>
    /// The four that bring a character on, from the side or the bottom. Each call makes a new list,
    /// so a caller may change its own.
    /// </summary>
    public static List<string> getAppearTriggers() =>
        [SHOW_RIGHT_CHARACTER_BOTTOM, SHOW_RIGHT_CHARACTER_SIDE, SHOW_LEFT_CHARACTER_BOTTOM, SHOW_LEFT_CHARACTER_SIDE];
}
