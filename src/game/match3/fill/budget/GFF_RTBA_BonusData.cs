namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>By how much the refill is kinder to the player, or less kind, in percent, and why.</summary>
public sealed class GFF_RTBA_BonusData
{
    /// <summary>Everything together.</summary>
    public float fullBonus;

    /// <summary>For a long pause.</summary>
    public float dateBonus;

    /// <summary>For losses in a row.</summary>
    public float looseBonus;

    /// <summary>For moves bought on this level.</summary>
    public float movesBonus;

    /// <summary>For wins in a row.</summary>
    public float winPenalty;

    /// <summary>For a large stock of boosters.</summary>
    public float boostersPenalty_LogsOnly;
    public float boostersAsCoins_LogsOnly;
    public float boostersPenaltyConfigValue;
    public bool isLevelStartedWithPreGameBoosters;
}
