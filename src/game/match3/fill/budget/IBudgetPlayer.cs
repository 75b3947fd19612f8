namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>What the budget has to know of the player.</summary>
public interface IBudgetPlayer
{
    /// <summary>Whether the player's luck counts at all.</summary>
    bool isRtbaEnabled { get; }

    int currentLevel { get; }

    /// <summary>Local time.</summary>
    DateTime now { get; }

    /// <summary>Whether the level is started with a booster.</summary>
    bool hasPreGameBooster { get; }

    /// <summary>What the player's free boosters would cost.</summary>
    float boostersAsCoins { get; }

    RTBA_HistoryFile history { get; }
}
