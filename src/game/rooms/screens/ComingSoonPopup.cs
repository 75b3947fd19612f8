using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens;

/// <summary>Tells a player who has won all levels that more are on their way.</summary>
public sealed class ComingSoonPopup : ClosablePopup;
