namespace Velmora.Game.Clubs.Screens.Chat;

/// <summary>What a request in the chat asks for.</summary>
public enum HelpResource
{
    Live = 0,
    AnimationCredits = 1,
}
