namespace Velmora.Game.Match3.Boosters;

/// <summary>Knows which boosters cost nothing for a while.</summary>
public interface IUnlimitedBoostersManager
{
    /// <summary>Raised with true when such a time begins or is prolonged, with false when it ends.</summary>
    event Action<PreGameBoosterTypes, bool> onUnlimitedStatusChanged;

    /// <summary>Raised each second with the seconds left.</summary>
    event Action<PreGameBoosterTypes, int> onTickToExpire;

    /// <param name="type">The booster.</param>
    /// <param name="seconds">How long.</param>
    /// <param name="add">Whether they are added to what is left.</param>
    void setUnlimitedFor(PreGameBoosterTypes type, int seconds, bool add);

    bool isUnlimited(PreGameBoosterTypes type);

    /// <summary>The seconds left.</summary>
    int getExpirationTime(PreGameBoosterTypes type);
}
