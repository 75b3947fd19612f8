using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Credits.Screens;

/// <summary>Offers the generator to a player who lacks animation credits.</summary>
public sealed class AnimationCreditsNeedMorePopup : ClosablePopup;
