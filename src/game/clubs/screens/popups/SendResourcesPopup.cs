using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>Lets the player give crystals to a member.</summary>
public sealed class SendResourcesPopup : ClosablePopup;
