using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Luck;

/// <summary>Shows the reward of the day.</summary>
public sealed class DailyLuckUniversalPopup : UnclosablePopup, IAnimatedPopup;
