namespace Velmora.Game.Content.Configs;

/// <summary>The budget by which new pieces are chosen: how kind the field is to the player.</summary>
public sealed class RtbaConfig : BaseConfig
{
    public Algorithm algorithm = new();
    public Combinations possibleCombinations = new();
    public Combinations readyCombinations = new();
    public RTBAAdjustmentByEvents rtbaAdjustmentByEvents = new();
    public RTBAAdjustmentByBoosters rtbaAdjustmentByBoosters = new();
    public RTBAPenaltyImmune rtbaPenaltyImmune = new();

    /// <summary>How much of the goals is left after how many moves. Configured points follow the first, which is always there.</summary>
    public List<GeneralGoalCompletion> generalGoalCompletion = [new(0, 1)];

    public int levelToEnableRTBA;

    public sealed class Algorithm
    {
        public float minCell;
        public float maxCell;
        public float M;
        public float emptyPercentForAutofill;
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
        public float additionalMovePurchase;
        public float first5Wins;
        public float otherWins;
        public float durationOfNotPlaying;
        public float notPlayingBonus;
        public float maxNotPlayingBonus;
    }

    public sealed class RTBAAdjustmentByBoosters
    {
        public float boosterPenalty;
        public float boostersInCoinsThreshold;
    }

    public sealed class RTBAPenaltyImmune
    {
        public int numberOfImmuneAttemptsAfterInAppPurchase;
    }

    public sealed class GeneralGoalCompletion(float steps, float goals)
    {
        public float steps = steps;
        public float goals = goals;
    }
}
