namespace Velmora.Game.Account.Levels;

/// <summary>Counts the levels won in a week.</summary>
public interface IWeeklyLevelCounter
{
    /// <summary>Called once for each won level.</summary>
    void calculate();
}
