namespace Velmora.Game.Economy.Multiplier;

/// <summary>Multiplies a currency for a while.</summary>
public interface ICurrencyMultiplierModeScheduler
{
    /// <summary>Raised with the seconds left.</summary>
    event Action<CurrencyTypes, int> tick;

    event Action<CurrencyTypes> expire;

    /// <summary>Begins a period, or makes one that still runs longer by so much.</summary>
    void scheduleFor(CurrencyTypes currency, float multiplier, int seconds);
}
