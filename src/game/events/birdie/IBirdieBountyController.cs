namespace Velmora.Game.Events.Birdie;

/// <summary>Leads the player through the birdie bounty. Each operation ends when its popup has closed.</summary>
public interface IBirdieBountyController
{
    bool isIntroShown();

    Task performIntroFlow();

    /// <summary>The bird's way to the feeder, and what it brings from now on.</summary>
    Task showWinStreak();

    /// <summary>Whether the bird brings its bonuses to a level that begins now.</summary>
    bool isBonusAvailable();
}
