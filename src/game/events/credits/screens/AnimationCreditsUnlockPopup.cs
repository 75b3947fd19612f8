using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Credits.Screens;

/// <summary>Offers the animated look of a piece of furniture, while the room shows it.</summary>
public sealed class AnimationCreditsUnlockPopup : UnclosablePopup, IAnimatedPopup;
