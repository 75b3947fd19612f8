namespace Velmora.Game.Events.Credits.Screens;

/// <summary>Says where coins come from.</summary>
public sealed class EarnMoreCoinsPopup : CurrencyInfoPopup;
