/*
 * Works out percentages from the recorded events and sums them in fullBonus.
 * countLevelStartDateBonus sets dateBonus, which countCellWorthBonuses only reads, so it has to
 * run first for the pause to count. Both fill the same bonusesData object, which is reused from
 * count to count.
 */
namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>
/// Turns the player's luck into a bonus: losses, bought moves and a long pause raise it, wins and a large stock of boosters
/// lower it. Who has just paid is spared the lowering.
/// </summary>
public sealed class RTBA_BonusCounter
{
    /// <summary>Wins that count at the first rate.</summary>
    private const int LIGHT_WIN_COUNT = 5;

    private readonly IBudgetPlayer _player;
    private readonly RtbaConfig _rtbaConfig;
    private readonly LevelRtbaConfig _levelRtbaConfig;
    private readonly bool _isLevelAllowToStartCountBonuses;

    public RTBA_BonusCounter(int currentLevelId, LevelRtbaConfig levelRtba, RtbaConfig config, IBudgetPlayer player)
    {
        _player = player;
        _rtbaConfig = config;
        _levelRtbaConfig = levelRtba;
        _isLevelAllowToStartCountBonuses = currentLevelId >= config.levelToEnableRTBA;
        bonusesData.isLevelStartedWithPreGameBoosters = player.hasPreGameBooster;
    }

    public GFF_RTBA_BonusData bonusesData { get; } = new();

    private bool isActive => _player.isRtbaEnabled && _isLevelAllowToStartCountBonuses;

    /// <summary>Counts the pause before the level, once.</summary>
    public void countLevelStartDateBonus(GFF_RTBA_EventsData data)
    {
        var events = _rtbaConfig.rtbaAdjustmentByEvents;
        // Integer division drops the started hour: 24 hours and 59 minutes count as 24 and, with
        // the default limit of 24, bring nothing.
        var hours = data.differenceBetweenLevelsStart / TimeSpan.TicksPerHour;
        if (!isActive || hours <= events.durationOfNotPlaying)
            return;
        // With the defaults, 60 hours give 60 / 24 = 2.5 and so 12.5 percent; from 96 hours on the
        // cap of 20 holds. A limit of 0 can't be divided by, so the ratio is then 1.
        var ratio = events.durationOfNotPlaying == 0 ? 1 : hours / events.durationOfNotPlaying;
        bonusesData.dateBonus = Math.Min(ratio * events.notPlayingBonus, events.maxNotPlayingBonus);
    }

    public void countCellWorthBonuses(GFF_RTBA_EventsData data)
    {
        // Cleared before the check, so an inactive bonus is 0 while the single parts keep their
        // last values.
        bonusesData.fullBonus = 0;
        if (!isActive)
            return;
        var events = _rtbaConfig.rtbaAdjustmentByEvents;
        // The first loseAtt losses count loseRtba each, the rest extraB: with the defaults 1, 6
        // and 11, three losses give 6 + 2 * 11 = 28.
        var lightLosses = Math.Min(data.looseInARow, _levelRtbaConfig.loseAtt);
        bonusesData.looseBonus = lightLosses * _levelRtbaConfig.loseRtba + (data.looseInARow - lightLosses) * _levelRtbaConfig.extraB;
        bonusesData.movesBonus = events.additionalMovePurchase * data.additionalMovesBuyedOnLevel;
        countPenalties(data, events);
        // boostersPenalty_LogsOnly does lower the sum, whatever its suffix says.
        bonusesData.fullBonus = bonusesData.looseBonus + bonusesData.movesBonus + bonusesData.dateBonus
            - bonusesData.winPenalty - bonusesData.boostersPenalty_LogsOnly;
    }

    private void countPenalties(GFF_RTBA_EventsData data, RtbaConfig.RTBAAdjustmentByEvents events)
    {
        var boosters = _rtbaConfig.rtbaAdjustmentByBoosters;
        // Both are cleared first, because the early returns below would otherwise leave penalties
        // of an earlier count in the sum.
        bonusesData.winPenalty = 0;
        bonusesData.boostersPenalty_LogsOnly = 0;
        bonusesData.boostersPenaltyConfigValue = boosters.boosterPenalty;
        if (data is { isPlayerPurchasing: true, playTriesWithoutPenaltiesAfterBuyForRealMoney: >= 1 })
            return;

        var lightWins = Math.Min(data.winsInARow, LIGHT_WIN_COUNT);
        // Seven wins at the default rates give 5 * 1 + 2 * 0.5 = 6.
        bonusesData.winPenalty = events.first5Wins * lightWins + events.otherWins * (data.winsInARow - lightWins);
        if (bonusesData.isLevelStartedWithPreGameBoosters || _player.currentLevel < _rtbaConfig.levelToEnableRTBA)
            return;
        bonusesData.boostersAsCoins_LogsOnly = _player.boostersAsCoins;
        if (bonusesData.boostersAsCoins_LogsOnly > boosters.boostersInCoinsThreshold)
            bonusesData.boostersPenalty_LogsOnly = boosters.boosterPenalty;
    }
}
