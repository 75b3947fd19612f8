using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>Explains which clubs a search finds.</summary>
public sealed class GroupSearchDetailsPopup : ClosablePopup;
