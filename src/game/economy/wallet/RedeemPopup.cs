using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Wallet;

/// <summary>Offers to pay in another currency than the one that is short. No currency allows that at present.</summary>
public sealed class RedeemPopup : ClosablePopup;
