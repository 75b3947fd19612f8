using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Booster.Screens;

/// <summary>Explains the meter beside the field.</summary>
public sealed class BoosterBonusPopup : ClosablePopup, ILevelPopup;
