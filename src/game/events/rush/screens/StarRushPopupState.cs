namespace Velmora.Game.Events.Rush.Screens;

/// <summary>The pages of the race's popup.</summary>
public enum StarRushPopupState
{
    INTRO1 = 0,
    INTRO2 = 1,
    LEADERBOARD = 2,
}
