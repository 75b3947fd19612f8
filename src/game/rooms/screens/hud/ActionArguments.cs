namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>What the story wants shown or hidden.</summary>
public readonly record struct ActionArguments(UIElement element, bool showFlag);
