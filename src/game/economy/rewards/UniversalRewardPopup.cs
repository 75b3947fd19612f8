using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Rewards;

/// <summary>Shows what the player has been given, whatever it was for.</summary>
public sealed class UniversalRewardPopup : UnclosablePopup, IAnimatedPopup;
