using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Fill;

/// <summary>Writes how the refill comes to the worth of a cell, with the numbers that it goes by, into the label on its object.</summary>
public sealed class TestAlgoFormulaPanel : Component
{
    protected override void onEnabled()
    {
        if (level?.howFillTheFieldDecisionMaker.settings.rtba is not { algorithm: var numbers } rtba)
            return;
        get<Label>()?.text = $"""
            Cell worth =
            M × desired / reached × Cs,
            from Cs to Cm, raised by the player's bad luck

            M: {numbers.M}
            Cs: {numbers.minCell}
            Cm: {numbers.maxCell}
            From level: {rtba.levelToEnableRTBA}
            """;
    }
}
