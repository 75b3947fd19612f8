using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>The waves of pies overlap, and then end together: when the last of them has reached its last cell.</summary>
public sealed class PieWaveDamageDealer(LevelClock clock) : WaveDamageDealer(clock)
{
    private readonly List<Action> _completions = [];
    private int _wavesUnderWay;

    public override void applyDamage(Cell epicenter, IReadOnlyCollection<Cell> targets, Action<Cell> onDamageApplied, Action complete)
    {
        _wavesUnderWay++;
        _completions.Add(complete);
        base.applyDamage(epicenter, targets, onDamageApplied, completeAll);
    }

    private void completeAll()
    {
        if (--_wavesUnderWay > 0)
            return;
        List<Action> completions = [.. _completions];
        _completions.Clear();
        completions.ForEach(static complete => complete());
    }
}
