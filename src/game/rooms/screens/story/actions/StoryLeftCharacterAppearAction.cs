namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Brings a character on at the left, with a phrase.</summary>
public sealed class StoryLeftCharacterAppearAction() : StoryCharacterAppearActionBase(StorySide.left);
