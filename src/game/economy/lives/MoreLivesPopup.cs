using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Lives;

/// <summary>Offers lives to a player who has none.</summary>
public sealed class MoreLivesPopup : ClosablePopup;
