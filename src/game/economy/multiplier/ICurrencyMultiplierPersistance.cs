namespace Velmora.Game.Economy.Multiplier;

/// <summary>Keeps in the player's progress until when a currency is multiplied.</summary>
public interface ICurrencyMultiplierPersistance
{
    /// <summary>Raised when the progress was replaced by another one, or its clock set right.</summary>
    event Action onTimesSet;

    void setTimer(CurrencyTypes currency, int seconds);

    /// <summary>The seconds left, at least 0.</summary>
    int getTimer(CurrencyTypes currency);

    void setActiveState(CurrencyTypes currency, bool isActive);
}
