namespace Velmora.Game.Ui.Popups;

/// <summary>Marks popups that ask about the running level. They leave without an answer when it is won, lost or left.</summary>
public interface ILevelPopup;
