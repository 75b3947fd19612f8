using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Level;

/// <summary>Offers more moves when they have run out.</summary>
public sealed class PreFailPopup : UnclosablePopup;
