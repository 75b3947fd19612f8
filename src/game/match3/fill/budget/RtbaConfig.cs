using Velmora.Game.Content.Configs;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>
/// The budget by which new pieces are chosen: how kind the field is to the player. What a stored copy leaves out keeps the
/// values given here.
/// </summary>
[Config(ConfigNames.RTBA_CONFIG)]
public sealed class RtbaConfig : BaseConfig
{
    public Algorithm algorithm = new();

    public Combinations possibleCombinations = new()
    {
        m3 = POSSIBLE_MATCH_3_WORTH, rocketH = POSSIBLE_ROCKET_H_WORTH, rocketV = POSSIBLE_ROCKET_V_WORTH,
        glider = POSSIBLE_JET_WORTH, bomb = POSSIBLE_BOMB_WORTH, rainbow = POSSIBLE_RAINBOW_WORTH,
    };

    public Combinations readyCombinations = new()
    {
        rocketH = POSSIBLE_ROCKET_H_WORTH + READY_BONUS_ADD_WORTH, rocketV = POSSIBLE_ROCKET_V_WORTH + READY_BONUS_ADD_WORTH,
        glider = POSSIBLE_JET_WORTH + READY_BONUS_ADD_WORTH, bomb = POSSIBLE_BOMB_WORTH + READY_BONUS_ADD_WORTH,
        rainbow = POSSIBLE_RAINBOW_WORTH + READY_BONUS_ADD_WORTH,
    };

    public RTBAAdjustmentByEvents rtbaAdjustmentByEvents = new();
    public RTBAAdjustmentByBoosters rtbaAdjustmentByBoosters = new();
    public RTBAPenaltyImmune rtbaPenaltyImmune = new();

    /// <summary>How much of the goals is left after how many moves. Configured points follow the first, which is always there.</summary>
    public List<GeneralGoalCompletion> generalGoalCompletion = [new(0, 1)];

    public int levelToEnableRTBA;

    public sealed class Algorithm
    {
        public float minCell = MIN_SINGLE_CELL_WORTH;
        public float maxCell = MAX_SINGLE_CELL_WORTH;
        public float M = FORMULA_M_VALUE;
        public float emptyPercentForAutofill = PERCENTS_TO_AUTOFILL;
    }

    /// <summary>The worth of each kind of combination.</summary>
    public sealed class Combinations
    {
        public float m3;
        public float rocketH;
        public float rocketV;
        public float glider;
        public float bomb;
        public float rainbow;
    }

    public sealed class RTBAAdjustmentByEvents
    {
        public float additionalMovePurchase = 8;
        public float first5Wins = 1;
        public float otherWins = 0.5f;
        public float durationOfNotPlaying = 24;
        public float notPlayingBonus = 5;
        public float maxNotPlayingBonus = 20;
    }

    public sealed class RTBAAdjustmentByBoosters
    {
        public float boosterPenalty = 3;
        public float boostersInCoinsThreshold = 3000;
    }

    public sealed class RTBAPenaltyImmune
    {
        public int numberOfImmuneAttemptsAfterInAppPurchase = 20;
    }

    public sealed class GeneralGoalCompletion(float steps, float goals)
    {
        public float steps = steps;
        public float goals = goals;
    }
}
