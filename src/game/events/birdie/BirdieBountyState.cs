namespace Velmora.Game.Events.Birdie;

/// <summary>The two pages of the birdie bounty's popup.</summary>
public enum BirdieBountyState
{
    Intro = 0,
    Progress = 1,
}
