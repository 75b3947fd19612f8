namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets the character at the right go on speaking.</summary>
public sealed class StoryRightCharacterNextPhraseAction() : StoryCharacterNextPhraseActionBase(StorySide.right);
