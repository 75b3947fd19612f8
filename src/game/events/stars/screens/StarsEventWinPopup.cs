using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Congratulates the player who has won the last box.</summary>
public sealed class StarsEventWinPopup : ClosablePopup;
