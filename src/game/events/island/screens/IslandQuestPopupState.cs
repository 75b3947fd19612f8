namespace Velmora.Game.Events.Island.Screens;

/// <summary>The faces of the quest's popup.</summary>
public enum IslandQuestPopupState
{
    INTRO = 0,
    PROGRESS = 1,
    WIN = 2,
    LOSE = 3,
    OUT_OF_TIME = 4,
}
