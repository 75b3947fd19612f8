using static Velmora.Game.Match3.Fill.Budget.RtbaConfig;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>The numbers by which the field is refilled, as a copy of its own: whoever changes it changes nothing else.</summary>
public sealed class GFF_AlgorithmDataVO
{
    public float minCostOfTheCell_Cs;
    public float maxCostOfTheCell_Cm;

    /// <summary>What a move is worth that makes it; the ready ones lie on the field already.</summary>
    public float possible_match3Worth;
    public float possible_rocketHWorth;
    public float possible_rocketVWorth;
    public float possible_gliderWorth;
    public float possible_bombWorth;
    public float possible_rainbowWorth;

    public float ready_rocketHWorth;
    public float ready_rocketVWorth;
    public float ready_gliderWorth;
    public float ready_bombWorth;
    public float ready_rainbowWorth;

    public float percentsToStartAutofill;
    public float m_Coef;
    public bool enableDisableLogsFlag;
    public bool rtbaEnable;
    public bool isDefaultValues_TEST_ONLY;
    public List<GeneralGoalCompletion> generalGoalCompletion = [];
}
