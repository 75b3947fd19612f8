/*
 * Leans the pieces of both cells, the second by the negated vector; the base class keeps and ends
 * both nudges.
 */
using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Hints;

/// <summary>Two pieces lean towards each other.</summary>
public sealed class DoubleBonusHintSwitchEffect : HintSwitchEffect
{
    protected override void nudgePieces(Cell switchCell, Cell targetCell, Vector3 way)
    {
        nudge(switchCell, way);
        nudge(targetCell, -way);
    }
}
