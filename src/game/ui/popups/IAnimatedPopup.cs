namespace Velmora.Game.Ui.Popups;

/// <summary>Marks popups that go on moving while they are shown, and so need the full frame rate.</summary>
public interface IAnimatedPopup;
