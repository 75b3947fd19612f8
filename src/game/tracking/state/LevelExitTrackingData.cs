/*
 * Gathers bonus data, move count and refill data from the level's controller, for the handlers
 * that finish an attempt.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Budget;

namespace Velmora.Game.Tracking.State;

/// <summary>What only the level itself knows at its end.</summary>
public sealed class LevelExitTrackingData
{
    public GFF_RTBA_BonusData? bonusesData;

    /// <summary>The moves that are left.</summary>
    public int countOfMoves;

    public AutoFillData? autoFillData;

    /// <summary>
    /// Without a controller the record still comes into being, with nulls and 0 moves. A missing
    /// rtba_Manager leaves only bonusesData null.
    /// </summary>
    public static LevelExitTrackingData create(ILevelController? levelController) => new()
    {
        bonusesData = levelController?.howFillTheFieldDecisionMaker.rtba_Manager?.getBonusData(),
        countOfMoves = levelController?.levelHistory.countOfMoves ?? 0,
        autoFillData = levelController?.autoFillDataProvider.getData(),
    };
}
