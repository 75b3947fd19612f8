namespace Velmora.Game.Events.Credits.Screens;

/// <summary>Says what animation credits are for, and where they come from.</summary>
public sealed class AnimationCreditsPopup : CurrencyInfoPopup;
