namespace Velmora.Game.Events.Cup.Screens;

/// <summary>What the card beside the leaderboard says.</summary>
public enum DesignersCupLeaderboardState
{
    InProgress = 0,
    NoPrize = 1,
    YouWon = 2,
}
