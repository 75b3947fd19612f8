/*
 * Gathers the bonus data, move count and auto-fill data of a level through a chain of null checks,
 * so create() works at any stage: without a controller it gives null, 0 and null.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Budget;

namespace Velmora.Game.Tracking;

/// <summary>How a level stood when it was won, lost or left.</summary>
public sealed record LevelExitTrackingData(GFF_RTBA_BonusData? bonusesData, int countOfMoves, AutoFillData? autoFillData)
{
    public static LevelExitTrackingData create(LevelController? levelController) => new(
        levelController?.howFillTheFieldDecisionMaker?.rtba_Manager?.getBonusData(), levelController?.levelHistory.countOfMoves ?? 0,
        levelController?.howFillTheFieldDecisionMaker?.autoFillData);
}
