namespace Velmora.Game.Events.Cup;

/// <summary>The two pages of the cup's popup.</summary>
public enum DesignersCupState
{
    Intro = 0,
    Leaderboard = 1,
}
