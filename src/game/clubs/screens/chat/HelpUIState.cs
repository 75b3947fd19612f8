namespace Velmora.Game.Clubs.Screens.Chat;

/// <summary>The look of a request: the player's own, or one that they could answer.</summary>
public enum HelpUIState
{
    RequestLive = 0,
    SendLive = 1,
    RequestAnimationCredits = 2,
    SendAnimationCredits = 3,
}
