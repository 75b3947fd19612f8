using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The inbox, in three tabs: lives, gifts and letters.</summary>
public sealed class MessagesPopup : ClosablePopup;
