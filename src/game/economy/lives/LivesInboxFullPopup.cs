using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Lives;

/// <summary>Tells a player that no more lives fit into the inbox.</summary>
public sealed class LivesInboxFullPopup : ClosablePopup;
