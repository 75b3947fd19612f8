using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Rewards;

/// <summary>Shows what the player has been given, whatever it was for.</summary>
public class UniversalRewardPopup : UnclosablePopup, IAnimatedPopup
{
    [Field] protected Button collectReward = null!;
}
