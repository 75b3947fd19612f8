namespace Velmora.Game.Ui.Popups;

/// <summary>The popups of the lobby and of the rooms.</summary>
public class BaseNonGamePopupManager : BasePopupManager;
