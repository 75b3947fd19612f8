using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>Invites a player without a club to find one.</summary>
public sealed class JoinTheClubPopup : ClosablePopup;
