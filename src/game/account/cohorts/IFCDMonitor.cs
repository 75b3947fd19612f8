namespace Velmora.Game.Account.Cohorts;

/// <summary>Knows the player's day as the server counts it. Some features open or show by it.</summary>
public interface IFCDMonitor
{
    /// <summary>Raised with each value that the server tells, also when it is the same as before.</summary>
    event Action<int> onGetFCD;

    /// <summary>The last value, 0 until the server has told one.</summary>
    int currentFCD { get; }
}
