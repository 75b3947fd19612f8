using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Level;

/// <summary>Sells boosters during a level.</summary>
public sealed class BuyInGameBoosterPopup : ClosablePopup, ILevelPopup;
