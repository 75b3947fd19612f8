using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Marks the cells of a blast that is still to come.</summary>
public sealed class GFF_SimplePredictor : GFF_BasePredictor
{
    public override void predict(List<Cell> potentialTargets)
    {
        foreach (var cell in potentialTargets)
            predict(cell);
    }
}
