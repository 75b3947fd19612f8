using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Stars;

/// <summary>Says why the stars event is over.</summary>
public sealed class StarsEventUniversalPopup : UnclosablePopup;
