/*
 * Finds a character's picture in a list of pairs that is filled in on the asset.
 */
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Rooms.Screens.Story;

/// <inheritdoc cref="ICharactersProvider"/>
public sealed class CharactersProvider : DataAsset, ICharactersProvider
{
    private const string kCharactersSOPath = ApplicationConstants.DATA_ASSETS_FOLDER;

    [Field] private List<CharacterPair> _characters = [];

    /// <summary>
    /// The asset is looked up by the name of this class, so renaming one means renaming the other.
    /// </summary>
    public static CharactersProvider load() => Resources.load<CharactersProvider>(kCharactersSOPath + nameof(CharactersProvider))!;

    public Sprite? getCharacter(StoryDialogCharacters character)
    {
        // None is a valid choice of nobody, so it gets no warning.
        if (character == StoryDialogCharacters.None)
            return null;
        // The first pair wins if a character is listed twice.
        var sprite = _characters.Find(pair => pair.character == character)?.sprite;
        if (sprite == null)
            Log.warning($"[StoryDialogCharactersProvider] sprite for character {character} is not set up.");
        return sprite;
    }

    public sealed class CharacterPair
    {
        [Field] public StoryDialogCharacters character;
        [Field] public Sprite? sprite;
    }
}
