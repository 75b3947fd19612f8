using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Economy.Wallet;

/// <summary>The gear at the end of the wallet bar.</summary>
public sealed class SettingsContext : ButtonContext;
