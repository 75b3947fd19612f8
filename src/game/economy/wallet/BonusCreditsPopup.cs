using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Wallet;

/// <summary>Says what bonus credits are, and how many the player has.</summary>
public sealed class BonusCreditsPopup : ClosablePopup;
