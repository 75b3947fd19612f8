namespace Velmora.Game.Economy;

/// <summary>An amount of one currency, such as a price.</summary>
public readonly record struct CurrencyItem(CurrencyTypes type, int value);
