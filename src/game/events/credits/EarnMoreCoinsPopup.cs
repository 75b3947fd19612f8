namespace Velmora.Game.Events.Credits;

/// <summary>Says where coins come from.</summary>
public sealed class EarnMoreCoinsPopup : CurrencyInfoPopup;
