using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Says why the stars event is over.</summary>
public sealed class StarsEventUniversalPopup : UnclosablePopup;
