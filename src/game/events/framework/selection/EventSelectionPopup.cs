using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Where the player picks two events.</summary>
public sealed class EventSelectionPopup : ClosablePopup;
