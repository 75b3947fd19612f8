namespace Velmora.Game.Economy.Purchases;

/// <summary>Told which currency is short, and by how much.</summary>
public delegate void NotEnoughCallback(CurrencyTypes currency, int insuficientValue);
