namespace Velmora.Game.Ui.Popups;

/// <summary>Covers the scene while the player must wait for an answer from outside.</summary>
public sealed class LoadingScreen : UnclosablePopup;
