namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>The room's Play button, and its copy in front of popups.</summary>
public sealed class PlayLevelButtonContext : FakeButtonContext;
