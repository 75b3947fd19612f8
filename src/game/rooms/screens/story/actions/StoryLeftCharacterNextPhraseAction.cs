namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets the character at the left go on speaking.</summary>
public sealed class StoryLeftCharacterNextPhraseAction() : StoryCharacterNextPhraseActionBase(StorySide.left);
