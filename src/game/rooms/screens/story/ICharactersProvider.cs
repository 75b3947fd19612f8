namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The pictures of the story's characters.</summary>
public interface ICharactersProvider
{
    Sprite? getCharacter(StoryDialogCharacters character);
}
