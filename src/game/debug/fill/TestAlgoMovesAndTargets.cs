using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Fill;

/// <summary>Writes how far the goals are, and what a cell is worth for that, into the label on its object.</summary>
public sealed class TestAlgoMovesAndTargets : Component
{
    protected override void onFrame()
    {
        if (level?.howFillTheFieldDecisionMaker.getTargetsPerMoveData() is not { } move)
            return;
        get<Label>()?.text = $"""
            Goals reached: {move.currentCompletionOfGoals_Tc:0.###}
            Moves made: {move.movesMade_Md:0.###}
            Goals desired: {move.desiredCompletionOfGoals_Tt:0.###}
            Cell worth, clamped: {move.currentCellWorthClamped:0.###}
            Cell worth, initial: {move.currentCellWorthInitial_Cc:0.###}
            """;
    }
}
