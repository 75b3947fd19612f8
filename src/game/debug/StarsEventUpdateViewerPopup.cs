using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Debug;

/// <summary>Shows what the server last said of the stars event.</summary>
public sealed class StarsEventUpdateViewerPopup : ClosablePopup;
