using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Inbox.Screens;

/// <summary>One message, and the crystals that came with it.</summary>
public sealed class MessagePopup : ClosablePopup;
