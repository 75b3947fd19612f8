using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Debug;

/// <summary>An empty popup, to try how popups come, lie over each other and go.</summary>
public sealed class TestPopup : UnclosablePopup;
