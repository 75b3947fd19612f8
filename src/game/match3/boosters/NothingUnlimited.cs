namespace Velmora.Game.Match3.Boosters;

/// <summary>Stands where every booster has its price at all times.</summary>
public sealed class NothingUnlimited : IUnlimitedBoostersManager
{
    public event Action<PreGameBoosterTypes, bool>? onUnlimitedStatusChanged { add { } remove { } }

    public event Action<PreGameBoosterTypes, int>? onTickToExpire { add { } remove { } }

    public void setUnlimitedFor(PreGameBoosterTypes type, int seconds, bool add)
    {
    }

    public bool isUnlimited(PreGameBoosterTypes type) => false;

    public int getExpirationTime(PreGameBoosterTypes type) => 0;
}
