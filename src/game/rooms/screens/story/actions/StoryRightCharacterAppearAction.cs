namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Brings a character on at the right, with a phrase.</summary>
public sealed class StoryRightCharacterAppearAction() : StoryCharacterAppearActionBase(StorySide.right);
