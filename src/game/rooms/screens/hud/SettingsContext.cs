namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>The gear at the end of the wallet bar.</summary>
public sealed class SettingsContext : ButtonContext;
