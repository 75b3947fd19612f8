namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>A level's own settings of the budget by which new pieces are chosen.</summary>
public sealed class LevelRtbaConfig
{
    public int loseRtba = 6;
    public int loseAtt = 1;
    public int extraB = 11;
    public float finalMultiplier = 1;
    public bool overrideDynamicRtba;

    /// <summary>Takes the place of the general curve where <see cref="overrideDynamicRtba"/> is set.</summary>
    public List<RtbaConfig.GeneralGoalCompletion>? generalGoalCompletion;
}
