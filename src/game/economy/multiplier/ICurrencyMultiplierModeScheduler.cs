namespace Velmora.Game.Economy.Multiplier;

/// <summary>Multiplies a currency for a while.</summary>
public interface ICurrencyMultiplierModeScheduler
{
    /// <summary>Raised with the seconds left.</summary>
    event Action<CurrencyTypes, int> tick;

    event Action<CurrencyTypes> expire;

    /// <summary>Begins a period, in place of one that still runs.</summary>
    void scheduleFor(CurrencyTypes currency, float multiplier, int seconds);
}
