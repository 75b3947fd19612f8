using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>Lets the owner change the club.</summary>
public sealed class EditGroupPopup : ClosablePopup;
