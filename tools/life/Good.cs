namespace Velmora.Tools.Life;

/// <summary>What is counted of a player's belongings.</summary>
public enum Good
{
    Coins,
    Crystals,
    Tickets,
    BonusCredits,
    AnimationCredits,
    Rockets,
    Bombs,
    Gliders,
    Rainbows,
    Hammers,
    Gloves,
    Trains,
    Fireworks,
    Lives,

    /// <summary>Until when lives and boosters cost nothing, in Unix seconds.</summary>
    UnlimitedLives,
    UnlimitedRockets,
    UnlimitedBombs,
    UnlimitedGliders,
    UnlimitedRainbows,

    /// <summary>Until when coins count double.</summary>
    DoubleCoins,

    /// <summary>What has gathered in the piggy bank.</summary>
    PiggyBank,

    /// <summary>Prizes that are won and not yet handed over.</summary>
    Promises,
    Level,

    /// <summary>Things that stand in rooms, and the notes and levels that have paid. Their names are in <see cref="Belongings"/>.</summary>
    Furniture,
    Notes,
    Ladder,
}
