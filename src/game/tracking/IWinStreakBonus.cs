namespace Velmora.Game.Tracking;

/// <summary>Registered by the event that gives a player boosters for winning in a row, so that reports of levels can say so.</summary>
public interface IWinStreakBonus
{
    bool isInWinStreak();
}
